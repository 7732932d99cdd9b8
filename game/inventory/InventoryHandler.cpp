#include "game/inventory/InventoryHandler.h"

#include "game/core/flow/SceneController.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemFactory.h"

using namespace InventoryExtension;

static const BackpackSlotProductId backpackBlocks[]{BackpackSlotProductId::inventoryslots_10,
    BackpackSlotProductId::inventoryslots_20, BackpackSlotProductId::inventoryslots_30};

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
    _configHolder.SlotsConfigEvent.Add(this, [this](const ::SlotsConfig& config) { _slotsConfig = config; });
    _slotsConfig = _configHolder.SlotsConfig();
    for (const InventorySlotConf& area : _slotsConfig.inventorySlotConfigs)
        CreateCells(area.inventoryType, area.count, 0);
    const int block = _slotsConfig.GetConfByType(InventoryType::Backpack).count;
    CreateCells(InventoryType::Backpack, 3 * block, block);
    Restore();
    TrimBackpack();
    _inventoryDataHolder.Init();
    _inventoryProvider.Init();
}

void InventoryHandler::CreateCells(InventoryType type, int count, int start)
{
    for (int i = start; i < start + count; ++i)
    {
        const Coord coord{i, ToInventoryRow(type)};
        if (_map.ContainsKey(coord))
            continue;
        auto cell = std::make_unique<Cell>(coord);
        if (type == InventoryType::Chest || type == InventoryType::Pantry)
            cell->AddResidentEvent.Add(this, [this, type] { Grow(type); });
        _cellBuilder.AddOrUpdateCell(std::move(cell));
        _inventoryMapper.AddCell(type, coord);
    }
}

// Chest and pantry always keep a free slot.
void InventoryHandler::Grow(InventoryType type)
{
    const auto& slots = _inventoryMapper.GetInventorySlots(type);
    if (std::all_of(slots.begin(), slots.end(), [this](const Coord& slot) { return _map[slot].Resident() != nullptr; }))
        CreateCells(type, 1, int(slots.size()));
}

void InventoryHandler::Restore()
{
    std::vector<Item*> homeless;
    for (const ItemContainer& saved : std::vector(_inventoryDataHolder.Items()))
        try
        {
            if (saved.uid.empty())
                continue;
            Item& item = saved.addData.empty() ? _itemFactory.Create(saved.type)
                                               : _itemFactory.Create(saved.type, saved.addData);
            item.AddUid(saved.uid);
            item.AddAttribute(saved.attributes);
            item.RemoveAttribute(ItemAttribute::InHands); // whoever held it is gone
            if (_map.ContainsKey(saved.coord) && _map[saved.coord].Resident() == nullptr)
                _map.Insert(item, saved.coord);
            else
                homeless.push_back(&item);
        }
        catch (const std::exception& error) // a type that this version doesn't know
        {
            Log::Warning(std::string("a saved item stays in its file: ") + error.what());
            _inventoryDataHolder.KeepUnplaced(saved);
        }
    for (Item* item : homeless)
        PlaceInChest(*item);
}

void InventoryHandler::PlaceInChest(Item& item)
{
    if (_inventoryProvider.PlaceInInventory(item, InventoryType::Chest))
        return;
    _inventoryDataHolder.KeepUnplaced(item.ToContainer());
    item.RemoveUid(item.UId());
}

int InventoryHandler::GetStartIndex(BackpackSlotProductId slot) const
{
    return (int(slot) + 1) * _slotsConfig.GetConfByType(InventoryType::Backpack).count;
}

void InventoryHandler::TrimBackpack()
{
    const int count = _slotsConfig.GetConfByType(InventoryType::Backpack).count;
    for (const BackpackSlotProductId block : backpackBlocks)
        for (int i = 0; i < count && !_inventoryDataHolder.HasSlot(block); ++i)
        {
            const Coord slot{GetStartIndex(block) + i, ToInventoryRow(InventoryType::Backpack)};
            if (auto* item = dynamic_cast<Item*>(_map[slot].Resident()))
                PlaceInChest(*item);
            _cellBuilder.RemoveCell(slot);
            _inventoryMapper.RemoveCell(slot, InventoryType::Backpack);
        }
}

Task<> InventoryHandler::AddSlot(BackpackSlotProductId slot)
{
    co_await Until([this] { return _configHolder.IsInit() && !_slotsConfig.inventorySlotConfigs.empty(); });
    _inventoryDataHolder.AddSlot(slot);
    CreateCells(
        InventoryType::Backpack, _slotsConfig.GetConfByType(InventoryType::Backpack).count, GetStartIndex(slot));
    OnAdditionalSlotsBuild.Raise(slot);
}

// What lies in the level that ends.
void InventoryHandler::CleanItems()
{
    for (Item* item : _itemsHolder.GetItems([](const Item& each) { return !IsInInventory(each); }))
        item->RemoveUid(item->UId());
}
