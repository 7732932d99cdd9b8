/*
 * Makes items: both Create overloads meet in Make and differ only in whose additional data is
 * read. Make finds the activator of the kind, applies the configured attributes, then the data,
 * and gives ownership to ItemsHolder.
 */
#include "game/inventory/ItemFactory.h"

ItemFactory::ItemFactory(GameScripts::Configs::IConfigHolder& configHolder, ItemsHolder& itemsHolder, IMap& map,
    StackableTrigger& stackableTrigger, SwapTrigger& swapTrigger, BeltShiftTrigger& beltShiftTrigger,
    const ItemActivators& itemsActivators)
    : _itemsHolder(itemsHolder)
    , _map(map)
    , _triggers{stackableTrigger, swapTrigger, beltShiftTrigger}
    , _itemsActivators(itemsActivators)
    , _itemsConfig(configHolder.ItemsConfig())
{
    // Replaces the whole copy, so later calls of Create use the new settings.
    configHolder.ItemsConfigEvent.Add(this, [this](const ItemsConfig& config) { _itemsConfig = config; });
}

Item& ItemFactory::Create(ItemType type)
{
    const ItemConf conf = _itemsConfig.GetConfByItemType(type);
    return Make(conf, type, conf.additionalData);
}

Item& ItemFactory::Create(ItemType type, const std::string& additionalData)
{
    return Make(_itemsConfig.GetConfByItemType(type), type, additionalData);
}

Item& ItemFactory::Make(const ItemConf& conf, ItemType type, const std::string& additionalData)
{
    const auto activator = _itemsActivators.find(type);
    if (activator == _itemsActivators.end())
        throw std::out_of_range("itemType: " + std::to_string(int(type)));
    std::unique_ptr<Item> item = activator->second(_map, _triggers);
    item->Init(conf.attributes);
    if (!additionalData.empty())
        item->ReadAdditionalData(additionalData);
    // Comes last, so listeners of OnAddItemEvent meet a prepared item; if reading the data throws,
    // nothing was registered.
    return _itemsHolder.Add(std::move(item));
}
