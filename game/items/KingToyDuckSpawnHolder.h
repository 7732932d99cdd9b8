#pragma once

#include "engine/base/Math.h"
#include "game/data/difficulty/DifficultyStorageHolder.h"

struct KingToyDuckDto
{
    std::string Uid;
    Vector3 Position;
    Quaternion Rotation;
    bool operator==(const KingToyDuckDto&) const = default;
};
BOOST_DESCRIBE_STRUCT(KingToyDuckDto, (), (Uid, Position, Rotation))

struct KingToyDuckContainer
{
    std::vector<KingToyDuckDto> Data;
    bool operator==(const KingToyDuckContainer&) const = default;
};
BOOST_DESCRIBE_STRUCT(KingToyDuckContainer, (), (Data))

// Where the king ducks were set down. Speaks of the difficulty mode that is being played.
class KingToyDuckSpawnHolder : public Extends<DifficultyStorageHolder<KingToyDuckContainer>>
{
public:
    KingToyDuckSpawnHolder(ILocalDataProvider& localDataProvider, FilenameHashProvider& filenameHashProvider,
        DifficultyDataHolder& difficultyDataHolder);

    bool Contains(const std::string& uid) { return Find(uid) != nullptr; }
    Vector3 GetPosition(const std::string& uid) { return Find(uid)->Position; } // ask Contains first
    Quaternion GetRotation(const std::string& uid) { return Find(uid)->Rotation; }
    void Add(const std::string& uid, const Vector3& position, const Quaternion& rotation); // writes it at once

private:
    const KingToyDuckDto* Find(const std::string& uid);

    DifficultyDataHolder& _difficultyDataHolder;
};
