#pragma once

#include "engine/scene/SceneReader.h"
#include "game/core/flow/ProcessController.h"
#include "game/inventory/ItemType.h"

class BatteriesSpawnHolder;
class ItemsHolder;
class ItemsReferencesMediator;
struct IInventoryProvider;
struct IItemFactory;

namespace BatteriesSpawnConfig
{
    inline constexpr std::size_t MAXBatteriesOnFloor = 3, MAXBatteriesInRoom = 2;
    extern const std::vector<std::string> Uids, ImpotantUids; // those of the rooms, and of the level's important places
}

// Where the batteries of a house may lie.
struct BatteriesSpawnData
{
    struct Room
    {
        std::vector<Ref<Transform>> importantSpawnPoints, otherSpawnPoints; // filled first; by chance
        BOOST_DESCRIBE_CLASS(Room, (), (importantSpawnPoints, otherSpawnPoints), (), ())
    };
    struct Floor
    {
        std::vector<Room> rooms;
        BOOST_DESCRIBE_CLASS(Floor, (), (rooms), (), ())
    };
    std::vector<Floor> floors;
    std::vector<Ref<Transform>> importantSpawnPoints; // of the whole level
};
BOOST_DESCRIBE_STRUCT(BatteriesSpawnData, (), (floors, importantSpawnPoints))

// Lays the batteries that the player neither carries nor has used up into the house: the important ones at their
// places, the others where they were last, or at a free place of a room drawn by lot.
class BatteriesSpawnHandler : public Implements<IProcess>
{
public:
    BatteriesSpawnHandler(BatteriesSpawnData& data, ItemsReferencesMediator& itemsReferencesMediator,
        BatteriesSpawnHolder& batteriesSpawnHolder, ItemsHolder& itemsHolder, IItemFactory& itemFactory,
        IInventoryProvider& inventoryProvider, ProcessController& processController);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;

    static constexpr ItemType SpawnType = ItemType::StickyBullet;

private:
    using Uids = std::vector<std::string>;
    struct Place
    {
        std::size_t floor, room;
    };
    Task<> SpawnBatteries();
    Task<> ImportantSpawn();
    Task<> CreateBattery(std::string uid, Vector3 position); // gives up the frame when it has to
    Uids FindAvailable(const Uids& uids) const;
    bool IsAvailable(const std::string& uid) const;

    std::optional<Place> DrawRoom(const std::string& uid) const; // none: every room is full
    bool IsFloorFull(std::size_t floor) const;
    bool IsRoomFull(const Place& place) const;
    const BatteriesSpawnData::Room& RoomAt(const Place& place) const
    {
        return _data.floors[place.floor].rooms[place.room];
    }
    std::optional<Vector3> FindPosition(const std::string& uid, const Place& place) const;
    std::optional<Vector3> FindLastPosition(const std::string& uid) const; // unless another lies there now
    bool IsTaken(const Vector3& position, const Uids& by) const;

    BatteriesSpawnData& _data;
    ItemsReferencesMediator& _itemsReferencesMediator;
    BatteriesSpawnHolder& _batteriesSpawnHolder;
    ItemsHolder& _itemsHolder;
    IItemFactory& _itemFactory;
    IInventoryProvider& _inventoryProvider;
    std::vector<std::vector<std::size_t>> _batteryMap; // how many lie in each room of each floor
    Uids _waiting, _placed;
    TimeBudget _budget;
};
