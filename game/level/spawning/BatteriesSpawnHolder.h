#pragma once

#include "engine/base/Math.h"
#include "game/data/difficulty/DifficultyStorageHolder.h"

struct BatteriesSpawnStatus // of a battery that was placed once
{
    std::string uid;
    bool isDestroyed = false; // used up: it never comes back
    Vector3 position; // where it was placed last
    bool operator==(const BatteriesSpawnStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(BatteriesSpawnStatus, (), (uid, isDestroyed, position))

struct BatteriesSpawnStatuses
{
    std::vector<BatteriesSpawnStatus> statuses;
    bool operator==(const BatteriesSpawnStatuses&) const = default;
};
BOOST_DESCRIBE_STRUCT(BatteriesSpawnStatuses, (), (statuses))

// Every battery that ever lay in the house. Speaks of the difficulty mode that is being played.
class BatteriesSpawnHolder : public Extends<DifficultyStorageHolder<BatteriesSpawnStatuses>>
{
public:
    BatteriesSpawnHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        DifficultyDataHolder& difficultyDataHolder);

    const std::vector<BatteriesSpawnStatus>& GetData() { return Current().statuses; }
    bool Contains(const std::string& uid) { return Find(uid) != nullptr; }
    bool Contains(const Vector3& position);
    Vector3 GetPosition(const std::string& uid) { return Find(uid)->position; } // ask Contains first
    bool IsDestroyed(const std::string& uid);

    // Both save at once.
    void Add(const std::string& uid, const Vector3& position);
    void RegisterDestroyed(const std::string& uid); // its user tells

private:
    BatteriesSpawnStatuses& Current() { return Load(_difficultyDataHolder.GetCurrentDifficultyMode()); }
    BatteriesSpawnStatus* Find(const std::string& uid);
    void Save(BatteriesSpawnStatuses statuses);

    DifficultyDataHolder& _difficultyDataHolder;
};
