#include "game/items/KingToyDuckSpawnHolder.h"

#include "game/data/FindOrAdd.h"

KingToyDuckSpawnHolder::KingToyDuckSpawnHolder(ILocalDataProvider& localDataProvider,
    FilenameHashProvider& filenameHashProvider, DifficultyDataHolder& difficultyDataHolder)
    : Extends(localDataProvider, filenameHashProvider)
    , _difficultyDataHolder(difficultyDataHolder)
{
}

const KingToyDuckDto* KingToyDuckSpawnHolder::Find(const std::string& uid)
{
    return FindEntry(Load(_difficultyDataHolder.GetCurrentDifficultyMode()).Data, &KingToyDuckDto::Uid, uid);
}

void KingToyDuckSpawnHolder::Add(const std::string& uid, const Vector3& position, const Quaternion& rotation)
{
    const DifficultyMode mode = _difficultyDataHolder.GetCurrentDifficultyMode();
    KingToyDuckContainer container = Load(mode);
    FindOrAdd(container.Data, &KingToyDuckDto::Uid, uid) = {uid, position, rotation};
    Save(std::move(container), mode);
}
