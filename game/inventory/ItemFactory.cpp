#include "game/inventory/ItemFactory.h"

#include <set>

static bool IsStackable(ItemType type)
{
    static const std::set<ItemType> stackable{ItemType::Apple, ItemType::Battery, ItemType::StickyBullet,
        ItemType::SkinBox, ItemType::IceTrap, ItemType::ElectroTrap, ItemType::SoundTrap, ItemType::EnergyCell,
        ItemType::PaperRoll, ItemType::AlienParcel, ItemType::CompactDisc, ItemType::Firecracker, ItemType::Wrench,
        ItemType::LighterFluid, ItemType::FishNet, ItemType::PiranhaBucket, ItemType::EmptyBucket,
        ItemType::HeadScarecrow, ItemType::LegsScarecrow, ItemType::BodyScarecrow, ItemType::Lollipop,
        ItemType::Pumpkin, ItemType::BucketOfWater, ItemType::Bomb, ItemType::Gift, ItemType::GiftBox,
        ItemType::FirecrackerTrap, ItemType::FlowerTrap, ItemType::EggTrap, ItemType::PaintBalloonTrap, ItemType::Pot,
        ItemType::CryoPlant, ItemType::CryoCapsule, ItemType::Gear, ItemType::FishingRod, ItemType::Magnet,
        ItemType::NewYearPresent, ItemType::NewYearPartyPopper, ItemType::NewYearMiniTree};
    return stackable.count(type) > 0;
}

ItemFactory::ItemFactory(GameScripts::Configs::IConfigHolder& configHolder, ItemsHolder& itemsHolder, IMap& map,
    StackableTrigger& stackableTrigger, SwapTrigger& swapTrigger, BeltShiftTrigger& beltShiftTrigger)
    : _itemsHolder(itemsHolder)
    , _map(map)
    , _single(swapTrigger | beltShiftTrigger)
    , _stackable(stackableTrigger | swapTrigger | beltShiftTrigger)
    , _itemsConfig(configHolder.ItemsConfig())
{
    configHolder.ItemsConfigEvent.Add(this, [this](const ItemsConfig& config) { _itemsConfig = config; });
}

Item& ItemFactory::Create(ItemType type) { return Make(type, _itemsConfig.GetConfByItemType(type).additionalData); }

Item& ItemFactory::Create(ItemType type, const std::string& additionalData) { return Make(type, additionalData); }

Item& ItemFactory::Make(ItemType type, const std::string& additionalData)
{
    if (type == ItemType::None || boost::describe::enum_to_string(type, nullptr) == nullptr)
        throw std::out_of_range("itemType: " + std::to_string(int(type)));
    auto item = std::make_unique<Item>(_map, IsStackable(type) ? _stackable : _single, type);
    item->Init(_itemsConfig.GetConfByItemType(type).attributes);
    if (!additionalData.empty())
        item->SetAdditionalData(additionalData);
    return _itemsHolder.Add(std::move(item));
}
