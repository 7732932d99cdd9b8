/*
 * Keeps the saved record of each battery by its id, separately for each difficulty mode. Lookups
 * read the statuses of the current mode through Current, while Add and RegisterDestroyed change a
 * copy of them and hand it to Save, which files it under that mode.
 */
#include "game/level/spawning/BatteriesSpawnHolder.h"

#include "game/data/FindOrAdd.h"

BatteriesSpawnHolder::BatteriesSpawnHolder(ILocalDataProvider& localDataProvider,
    FilenameHashProvider& filenameHashProvider, DifficultyDataHolder& difficultyDataHolder)
    : Extends(localDataProvider, filenameHashProvider)
    , _difficultyDataHolder(difficultyDataHolder)
{
}

// Null for an unknown id. The pointer leads into the loaded list, so don't hold it across a Save.
BatteriesSpawnStatus* BatteriesSpawnHolder::Find(const std::string& uid)
{
    return FindEntry(Current().statuses, &BatteriesSpawnStatus::uid, uid);
}

bool BatteriesSpawnHolder::Contains(const Vector3& position)
{
    return FindEntry(Current().statuses, &BatteriesSpawnStatus::position, position) != nullptr;
}

bool BatteriesSpawnHolder::IsDestroyed(const std::string& uid)
{
    const BatteriesSpawnStatus* status = Find(uid);
    return status != nullptr && status->isDestroyed;
}

void BatteriesSpawnHolder::Add(const std::string& uid, const Vector3& position)
{
    BatteriesSpawnStatuses data = Current();
    // A known battery only gets a new position; its destroyed mark stays as it was.
    FindOrAdd(data.statuses, &BatteriesSpawnStatus::uid, uid).position = position;
    Save(std::move(data));
}

void BatteriesSpawnHolder::RegisterDestroyed(const std::string& uid)
{
    BatteriesSpawnStatuses data = Current();
    BatteriesSpawnStatus* status = FindEntry(data.statuses, &BatteriesSpawnStatus::uid, uid);
    // Unlike Add, this makes no record for a battery that was never laid.
    if (status == nullptr)
        return;
    status->isDestroyed = true;
    Save(std::move(data));
}

void BatteriesSpawnHolder::Save(BatteriesSpawnStatuses statuses)
{
    Extends::Save(std::move(statuses), _difficultyDataHolder.GetCurrentDifficultyMode());
}
