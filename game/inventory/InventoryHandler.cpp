/*
 * Builds the slots of belt, backpack, chest and pantry from the settings and fills them with the
 * saved items. Inject starts Build, which waits for the settings, makes the cells, restores, trims
 * the backpack and only then marks the data holder and the provider as ready. UseRecord later
 * swaps the loaded items for those of another mode through the same Restore. _slotsConfig holds
 * the bounded settings, so it must be set before cells are made.
 */
#include "game/inventory/InventoryHandler.h"

#include "game/core/flow/SceneController.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemFactory.h"

using namespace InventoryExtension;

// A belt tries all ways to make room, which doubles with each slot.
static constexpr int mostBeltSlots = 10, mostSlots = 1000;

static const BackpackSlotProductId backpackBlocks[]{BackpackSlotProductId::inventoryslots_10,
    BackpackSlotProductId::inventoryslots_20, BackpackSlotProductId::inventoryslots_30};

static bool IsGrowing(InventoryType type) { return type == InventoryType::Chest || type == InventoryType::Pantry; }

// The settings come from outside.
static SlotsConfig Bound(SlotsConfig config)
{
    auto& areas = config.inventorySlotConfigs;
    // enum_to_string hands back the nullptr for a number that isn't described. Such an area has to
    // go, because the mapper's at() would throw for it.
    const auto isKnown = [](InventoryType type) { return boost::describe::enum_to_string(type, nullptr) != nullptr; };
    std::erase_if(areas, [&](const InventorySlotConf& each) { return !isKnown(each.inventoryType); });
    for (const InventoryType type : {InventoryType::Chest, InventoryType::Pantry})
        if (config.GetConfByType(type).count == 0)
            areas.push_back({type, 1});
    // A belt of 15 becomes 10, a backpack of -3 becomes 0 and a chest of 0 becomes 1. Growth is
    // set off by a resident entering a slot, so a chest without slots could never grow.
    for (InventorySlotConf& area : areas)
        area.count = std::clamp(area.count, IsGrowing(area.inventoryType) ? 1 : 0,
            area.inventoryType == InventoryType::Belt ? mostBeltSlots : mostSlots);
    return config;
}

InventoryHandler::InventoryHandler(InventoryDataHolder& inventoryDataHolder, IItemFactory& itemFactory,
    IInventoryProvider& inventoryProvider, GameScripts::Configs::IConfigHolder& configHolder,
    InventoryMapper& inventoryMapper, IMap& map, ICellBuilder& cellBuilder, ItemsHolder& itemsHolder,
    SceneController& sceneController)
    : _inventoryDataHolder(inventoryDataHolder)
    , _itemFactory(itemFactory)
    , _inventoryProvider(inventoryProvider)
    , _configHolder(configHolder)
    , _inventoryMapper(inventoryMapper)
    , _map(map)
    , _cellBuilder(cellBuilder)
    , _itemsHolder(itemsHolder)
    , _sceneController(sceneController)
{
}

void InventoryHandler::Inject()
{
    Build();
    _sceneController.LoadSceneEvent.Add(this, &InventoryHandler::CleanItems);
}

Task<> InventoryHandler::Build()
{
    co_await Until([this] { return _configHolder.IsInit(); });
    // A later change replaces only the numbers; slots that exist stay as they are.
    _configHolder.SlotsConfigEvent.Add(this, [this](const ::SlotsConfig& config) { _slotsConfig = Bound(config); });
    _slotsConfig = Bound(_configHolder.SlotsConfig());
    for (const InventorySlotConf& area : _slotsConfig.inventorySlotConfigs)
        CreateCells(area.inventoryType, area.count, 0);
    // With 10 slots of its own, the backpack also gets 10 to 39. All three extra blocks exist
    // while items are restored, so TrimBackpack can find what lies in a block that isn't owned and
    // move it to the chest.
    const int block = _slotsConfig.GetConfByType(InventoryType::Backpack).count;
    CreateCells(InventoryType::Backpack, 3 * block, block);
    Restore(std::vector(_inventoryDataHolder.Items()));
    TrimBackpack();
    _inventoryDataHolder.Init();
    _inventoryProvider.Init();
}

void InventoryHandler::CreateCells(InventoryType type, int count, int start)
{
    for (int i = start; i < start + count; ++i)
    {
        const Coord coord{i, ToInventoryRow(type)};
        // Lets callers ask for a whole range again: only the missing slots are made.
        if (_map.ContainsKey(coord))
            continue;
        auto cell = std::make_unique<Cell>(coord);
        // Has to be hooked up before the cell is moved away below.
        if (IsGrowing(type))
            cell->AddResidentEvent.Add(this, [this, type] { Grow(type); });
        _cellBuilder.AddOrUpdateCell(std::move(cell));
        _inventoryMapper.AddCell(type, coord);
    }
}

// Chest and pantry always keep a free slot.
void InventoryHandler::Grow(InventoryType type)
{
    // The slots of these areas run from 0 without a gap, so the size is the next index: with slots
    // 0 to 4 all taken, slot 5 is added.
    const auto& slots = _inventoryMapper.GetInventorySlots(type);
    if (std::all_of(slots.begin(), slots.end(), [this](const Coord& slot) { return _map[slot].Resident() != nullptr; }))
        CreateCells(type, 1, int(slots.size()));
}

void InventoryHandler::Restore(const std::vector<ItemContainer>& items)
{
    // Both lists wait until the other items are in their saved slots, so they can't take the place
    // of an entry further down. The homeless lost their slot, the lying had none.
    std::vector<Item*> homeless, lying;
    for (const ItemContainer& saved : items)
        try
        {
            std::vector<std::string> uids = saved.uid;
            std::erase(uids, "");
            // An item ends when its last id is removed, so one that starts without ids is not made
            // at all.
            if (uids.empty())
                continue;
            Item& item = Recreate(saved);
            item.AddUid(uids);
            item.AddAttribute(saved.attributes);
            item.RemoveAttribute(ItemAttribute::InHands); // of older saves: whoever held it is gone
            item.RemoveAttribute(ItemAttribute::BeltShift);
            // Comes before the lookup, which would otherwise miss a slot that the chest had grown.
            RestoreSlot(saved.coord);
            if (_map.ContainsKey(saved.coord) && _map[saved.coord].Resident() == nullptr)
                _map.Insert(item, saved.coord);
            else
                (saved.coord == Coord::Default ? lying : homeless).push_back(&item);
        }
        catch (const std::out_of_range& error)
        {
            // Ends only this entry; the loop goes on with the next.
            Log::Warning(std::string("a saved item stays in its file: ") + error.what());
            _inventoryDataHolder.KeepUnknown(saved);
        }
    for (Item* item : homeless)
        _inventoryProvider.PlaceInInventory(*item, InventoryType::Chest);
    for (Item* item : lying)
        TakeBack(*item);
}

void InventoryHandler::TakeBack(Item& item)
{
    if (!_inventoryProvider.PlaceInInventory(item, true))
        _inventoryProvider.PlaceInInventory(item, InventoryType::Chest);
}

Item& InventoryHandler::Recreate(const ItemContainer& saved)
{
    // After invalid_argument a plain item is made, which still gets its ids and attributes from
    // Restore. An out_of_range passes through to Restore.
    if (!saved.addData.empty())
        try
        {
            return _itemFactory.Create(saved.type, saved.addData);
        }
        catch (const std::invalid_argument& error)
        {
            Log::Warning(std::string("a saved item is like new again: ") + error.what());
        }
    return _itemFactory.Create(saved.type);
}

// Chest and pantry are as large as they had grown.
void InventoryHandler::RestoreSlot(const Coord& coord)
{
    // A chest set to 5 slots with an item saved at x = 11 gets slots 5 to 11 as well. From x =
    // 1000 on no slot is made, and an item that finds none is homeless in Restore.
    const InventoryType type = ToInventoryType(coord);
    if (IsGrowing(type) && coord.x < mostSlots)
        CreateCells(type, coord.x + 1, 0);
}

void InventoryHandler::GhostModePrepare()
{
    // The loaded items belong to the record in use, so those of another mode must not be cleared
    // here.
    if (_inventoryDataHolder.RecordInUse() == DifficultyMode::Ghost)
        _itemsHolder.Clear();
    _inventoryDataHolder.Delete(DifficultyMode::Ghost);
}

void InventoryHandler::UseRecord(DifficultyMode mode)
{
    if (mode == _inventoryDataHolder.RecordInUse())
        return;
    _inventoryDataHolder.UseRecord(mode);
    if (!_inventoryProvider.IsInit()) // it will be read when the slots are there
        return;
    const std::vector<ItemContainer> items = _inventoryDataHolder.Items();
    // Each old item must leave its cell, or Restore would find the slot taken.
    for (std::unique_ptr<Item>& item : _itemsHolder.SilentClear())
    {
        _map.TryRemoveFromMap(*item);
        FrameLoop::Current().Retire(std::move(item));
    }
    Restore(items);
}

void InventoryHandler::TrimBackpack()
{
    const int count = _slotsConfig.GetConfByType(InventoryType::Backpack).count;
    for (const BackpackSlotProductId block : backpackBlocks)
        for (int i = 0; i < count && !_inventoryDataHolder.HasSlot(block); ++i)
        {
            // An owned block ends the inner loop at once. With 10 slots to a block, the block with
            // number 1 covers slots 20 to 29.
            const Coord slot{GetStartIndex(block, _slotsConfig) + i, ToInventoryRow(InventoryType::Backpack)};
            // The item has to be out before its cell goes.
            if (auto* item = dynamic_cast<Item*>(_map[slot].Resident()))
                _inventoryProvider.PlaceInInventory(*item, InventoryType::Chest);
            _cellBuilder.RemoveCell(slot);
            _inventoryMapper.RemoveCell(slot, InventoryType::Backpack);
        }
}

Task<> InventoryHandler::AddSlot(BackpackSlotProductId slot)
{
    // The size of a block and its start index both come from the settings that Build stores.
    co_await Until([this] { return _configHolder.IsInit() && !_slotsConfig.inventorySlotConfigs.empty(); });
    _inventoryDataHolder.AddSlot(slot);
    CreateCells(InventoryType::Backpack, _slotsConfig.GetConfByType(InventoryType::Backpack).count,
        GetStartIndex(slot, _slotsConfig));
    OnAdditionalSlotsBuild.Raise(slot);
}

// What lies in the level that ends.
void InventoryHandler::CleanItems()
{
    // Taking all ids from an item ends it, so what doesn't come back is gone after this loop.
    for (Item* item : _itemsHolder.GetItems([](const Item& each) { return !IsInInventory(each); }))
        if (item->ComesBack())
            TakeBack(*item);
        else
            item->RemoveUid(item->UId());
}
