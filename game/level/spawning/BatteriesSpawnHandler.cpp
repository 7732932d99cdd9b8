/*
 * Lays batteries into a house, in the order important places of the level, important places of the
 * rooms, then a random draw. Process waits for the inventory and runs SpawnBatteries, which moves
 * ids from _waiting to CreateBattery, while _batteryMap counts them per room to limit the draw.
 * The holder remembers where each battery was laid, so that it can return there on a later run.
 * _placed and _waiting tell which of those remembered places are in use or reserved.
 */
#include "game/level/spawning/BatteriesSpawnHandler.h"

#include "engine/base/Random.h"
#include "game/core/constants/Const.h"
#include "game/core/helpers/IdFactory.h"
#include "game/inventory/ItemFactory.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"

#include <numeric>

// The ids are fixed because the holder finds its records by them. Their order counts:
// FindAvailable keeps it, so earlier ids get the important places of the rooms first.
const std::vector<std::string> BatteriesSpawnConfig::Uids{"5a5479270cbe64d55901628510f08178",
    "5bb67c183070641ccae834bfca60c1d5", "b635240585bae47a88909917f6227ee2", "f7716d8895c9843b19731f45307bfe63",
    "5f87a61c70b6a4e74a35124cc15301a5", "3d54ae5f6424549efa2ec47d268dc8bb", "f8dcf8f652e6a4a7fa4d610a2660dc9c"};
const std::vector<std::string> BatteriesSpawnConfig::ImpotantUids{"a74958f6-ba13-4372-ab53-3a4fbe4be74d",
    "bdb2df49-e3b3-4baf-b8e5-78b513857217", "60449dcd-ccea-4267-b3de-4a6d78d45b23"};

using namespace BatteriesSpawnConfig;

BatteriesSpawnHandler::BatteriesSpawnHandler(BatteriesSpawnData& data, ItemsReferencesMediator& itemsReferencesMediator,
    BatteriesSpawnHolder& batteriesSpawnHolder, ItemsHolder& itemsHolder, IItemFactory& itemFactory,
    IInventoryProvider& inventoryProvider, ProcessController& processController)
    : _data(data)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _batteriesSpawnHolder(batteriesSpawnHolder)
    , _itemsHolder(itemsHolder)
    , _itemFactory(itemFactory)
    , _inventoryProvider(inventoryProvider)
    , _budget(GlobalConst::MaxDeltaTime)
{
    processController.AddProcess(*this);
}

Task<> BatteriesSpawnHandler::PreProcess() { co_return; }

Task<> BatteriesSpawnHandler::Process()
{
    // IsAvailable asks whether items are in the inventory, so that must be loaded first.
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    co_await SpawnBatteries();
}

// An id without an item or a record is available: it simply hasn't been laid yet.
bool BatteriesSpawnHandler::IsAvailable(const std::string& uid) const
{
    const Item* item = _itemsHolder.GetItemByUid(uid, SpawnType);
    return !_batteriesSpawnHolder.IsDestroyed(uid) && (item == nullptr || !InventoryExtension::IsInInventory(*item));
}

BatteriesSpawnHandler::Uids BatteriesSpawnHandler::FindAvailable(const Uids& uids) const
{
    Uids available;
    std::copy_if(uids.begin(), uids.end(), std::back_inserter(available),
        [this](const std::string& uid) { return IsAvailable(uid); });
    return available;
}

Task<> BatteriesSpawnHandler::SpawnBatteries()
{
    // The state of an earlier run is dropped first, as its batteries would block places in this
    // one.
    _budget = TimeBudget(GlobalConst::MaxDeltaTime);
    _placed.clear();
    _waiting.clear();
    const Uids important = FindAvailable(ImpotantUids);
    // The shorter list decides: with three ids and two points the third battery isn't laid, and
    // with one id the other points stay empty.
    for (std::size_t i = 0; i < std::min(important.size(), _data.importantSpawnPoints.size()); ++i)
        co_await CreateBattery(important[i], _data.importantSpawnPoints[i]->GetPosition());

    // One zero for each room, in the shape of _data.floors, so that a Place indexes both.
    _batteryMap.clear();
    for (const BatteriesSpawnData::Floor& floor : _data.floors)
        _batteryMap.emplace_back(floor.rooms.size());
    _waiting = FindAvailable(BatteriesSpawnConfig::Uids);
    // The spare battery is made only when no listed one is available and the items holder has none
    // of this type either.
    if (_waiting.empty() && _itemsHolder.GetItems(SpawnType).empty())
        _waiting.push_back(IdFactory().NewGuid()); // one there must be
    co_await ImportantSpawn();
    while (!_waiting.empty())
    {
        const std::string uid = _waiting.front();
        const std::optional<Place> place = DrawRoom(uid);
        // No room can take this battery, so the draw ends here, and those still waiting are not
        // laid in this run.
        if (!place.has_value())
            co_return;
        // DrawRoom returns only rooms for which FindPosition gave a value, and nothing it reads
        // has changed since, so there is a value to dereference.
        const Vector3 position = *FindPosition(uid, *place);
        _waiting.erase(_waiting.begin());
        ++_batteryMap[place->floor][place->room];
        co_await CreateBattery(uid, position);
    }
}

// Fills these points floor by floor without asking for the limits, but counts what it lays. A
// floor with four such points can get four batteries, and the draw then finds it full.
Task<> BatteriesSpawnHandler::ImportantSpawn()
{
    for (std::size_t floor = 0; floor < _data.floors.size(); ++floor)
        for (std::size_t room = 0; room < _data.floors[floor].rooms.size(); ++room)
            for (const Ref<Transform>& point : RoomAt({floor, room}).importantSpawnPoints)
            {
                if (_waiting.empty())
                    co_return;
                const std::string uid = _waiting.front();
                _waiting.erase(_waiting.begin());
                ++_batteryMap[floor][room];
                co_await CreateBattery(uid, point->GetPosition());
            }
}

// The arguments are copies, so they live as long as the coroutine does, across its waits.
Task<> BatteriesSpawnHandler::CreateBattery(std::string uid, Vector3 position)
{
    try
    {
        Item* item = _itemsHolder.GetItemByUid(uid, SpawnType);
        if (item == nullptr)
        {
            item = &_itemFactory.Create(SpawnType);
            // The new item takes the wanted id, so that GetItemByUid can find it under this id
            // later.
            item->AddUid({uid});
        }
        const Ref<BackpackItem> view = co_await _itemsReferencesMediator.FindReferenceAsync(item);
        // Caught below, so that one failure costs one battery and not the whole run.
        if (!view)
            throw std::runtime_error("nothing stands for it");
        view->GetTransform().SetPosition(position);
        item->AddAttribute(ItemAttribute::Story);
        _itemsReferencesMediator.AddToScene(*view);
        // Recorded only after success: a battery that failed neither occupies a place nor changes
        // its saved position.
        _placed.push_back(uid);
        _batteriesSpawnHolder.Add(uid, position);
    }
    catch (const std::exception& error)
    {
        Log::Error("the battery " + uid + " at " + Records::ToText(position, true) + " is left out: " + error.what());
    }
    // The budget is shared by the calls of a run, so many quick batteries fit into one frame, and
    // a slow one pushes the next into another frame.
    if (_budget.IsSpent())
    {
        co_await NextFrame();
        _budget = TimeBudget(GlobalConst::MaxDeltaTime);
    }
}

// The draw.

bool BatteriesSpawnHandler::IsFloorFull(std::size_t floor) const
{
    const std::vector<std::size_t>& rooms = _batteryMap[floor];
    return std::accumulate(rooms.begin(), rooms.end(), std::size_t(0)) >= MAXBatteriesOnFloor;
}

bool BatteriesSpawnHandler::IsRoomFull(const Place& place) const
{
    const std::size_t count = _batteryMap[place.floor][place.room];
    // A room with one ordinary point takes one battery, a room with five takes two, and a room
    // with none is full from the start. Batteries at important points count as well.
    return count >= std::min(MAXBatteriesInRoom, RoomAt(place).otherSpawnPoints.size());
}

// Draws the floor first and then the room, so floors have equal chances whatever their size. With
// floors of one and four open rooms, the single room gets a half and each of the others an eighth.
std::optional<BatteriesSpawnHandler::Place> BatteriesSpawnHandler::DrawRoom(const std::string& uid) const
{
    std::vector<std::vector<Place>> floors; // those with a room that can take it
    for (std::size_t floor = 0; floor < _data.floors.size(); ++floor)
    {
        std::vector<Place> rooms;
        for (std::size_t room = 0; room < _data.floors[floor].rooms.size(); ++room)
            if (const Place place{floor, room}; !IsRoomFull(place) && FindPosition(uid, place).has_value())
                rooms.push_back(place);
        if (!rooms.empty() && !IsFloorFull(floor))
            floors.push_back(std::move(rooms));
    }
    if (floors.empty())
        return std::nullopt;
    const std::vector<Place>& rooms = floors[std::size_t(Random::Range(0, int(floors.size())))];
    return rooms[std::size_t(Random::Range(0, int(rooms.size())))];
}

// A remembered place wins over the points of the room, so for such a battery the answer is the
// same in every room.
std::optional<Vector3> BatteriesSpawnHandler::FindPosition(const std::string& uid, const Place& place) const
{
    if (const std::optional<Vector3> last = FindLastPosition(uid))
        return last;
    // Places remembered for waiting batteries are skipped too, so that those can still return to
    // them.
    for (const Ref<Transform>& point : RoomAt(place).otherSpawnPoints)
        if (!IsTaken(point->GetPosition(), _placed) && !IsTaken(point->GetPosition(), _waiting))
            return point->GetPosition();
    return std::nullopt;
}

std::optional<Vector3> BatteriesSpawnHandler::FindLastPosition(const std::string& uid) const
{
    if (!_batteriesSpawnHolder.Contains(uid))
        return std::nullopt;
    const Vector3 last = _batteriesSpawnHolder.GetPosition(uid);
    // If a battery laid in this run has the place already, the caller falls back to a free point
    // of the room.
    return IsTaken(last, _placed) ? std::nullopt : std::optional(last);
}

// Batteries that the player carries or has used up leave their places to others.
bool BatteriesSpawnHandler::IsTaken(const Vector3& position, const Uids& by) const
{
    return std::any_of(by.begin(), by.end(),
        [&](const std::string& uid)
        { return _batteriesSpawnHolder.Contains(uid) && _batteriesSpawnHolder.GetPosition(uid) == position; });
}
