/*
 * Binds each item kind to a C++ class. A row of the list names an alias and the type behind it:
 * one of two wrapper templates, given an ItemType and, where the kind keeps a record or shares
 * behaviour, a base other than Item. The wrapper decides which triggers the base receives, the
 * base decides what the item remembers, and the ItemType ties the object to its settings and to
 * its entry in ItemActivators. The list is expanded once here to declare the aliases;
 * ITEM_CATALOGUE stays defined, so an includer can expand it again with its own ITEM.
 */
#pragma once

#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"

// Onto a stack of its kind it is added; other things change places with it or push it along the belt.
template <ItemType Type, class Base = Item>
class StackableItem : public Base
{
public:
    // Readable from the class alone, with no object at hand: AppleItem::type is ItemType::Apple.
    // The constructor passes the same template argument to Base, so what the class says and what
    // its objects are built with cannot differ. Code that expands the catalogue can therefore take
    // the key of a row from the alias instead of repeating it. Being constexpr, it also serves as
    // a template argument or a case label, and it needs no definition in a source file.
    static constexpr ItemType type = Type;
    // The parameters match the function type in ItemActivators, a map and the triggers, so each
    // kind can be made through one signature; the ItemType is added here and is not the caller's
    // to choose. Base must accept the map, the joined triggers and the type. GunItem, TrapItem,
    // ParcelItem and ActivatedKeyItem meet this by inheriting the constructors of ItemOf, and need
    // a change if that argument list changes. Being stackable here says nothing of how many fit:
    // that number is stackableCount in ItemConf, which is 0 unless the settings give one, and
    // IsCollectable wants more than 1.
    StackableItem(IMap& map, const ItemTriggers& triggers)
        : Base(map, triggers.stackable | triggers.swap | triggers.beltShift, Type)
    {
    }
};

// Each thing lies in a slot of its own.
template <ItemType Type, class Base = Item>
class SingleItem : public Base
{
public:
    // Has the same role as in StackableItem, and must keep the same name there and here: code that
    // expands the catalogue sees only the alias and cannot tell which wrapper is behind it.
    // ToyGunItem::type and BatteryItem::type are read alike, though one is a SingleItem and the
    // other a StackableItem. Renaming it in one template would break such code for the rows of
    // that template.
    static constexpr ItemType type = Type;
    // Differs from StackableItem in one thing: the stackable trigger is left out, so Base is never
    // given it. Moving a row from one wrapper to the other thus changes how the item reacts in a
    // slot, while its ItemType, its base and its saved record stay as they are. In the catalogue
    // each row over GunItem uses this wrapper and each row over TrapItem uses the stackable one. A
    // plain base is also possible for something called a gun: CrabGunQuestItem has Item under it,
    // and so no shotsLeft.
    SingleItem(IMap& map, const ItemTriggers& triggers)
        : Base(map, triggers.swap | triggers.beltShift, Type)
    {
    }
};

// Every kind that the inventory can hold. A new one needs its ItemType, a line here, in the settings "ItemsConfig" and
// in "ItemSprites", a template of its type's name, a sprite, and its terms: docs/content.md.
#define ITEM_CATALOGUE(ITEM)                                                                                           \
    ITEM(AppleItem, StackableItem<ItemType::Apple>)                                                                    \
    ITEM(BatteryItem, StackableItem<ItemType::Battery>)                                                                \
    ITEM(BulletItem, StackableItem<ItemType::StickyBullet>)                                                            \
    ITEM(NippersItem, SingleItem<ItemType::Nippers>)                                                                   \
    ITEM(SkinBoxItem, StackableItem<ItemType::SkinBox, ItemOf<SkinBoxAdditionalData>>)                                 \
    ITEM(FreezeTrapItem, StackableItem<ItemType::IceTrap, TrapItem>)                                                   \
    ITEM(ElectricTrapItem, StackableItem<ItemType::ElectroTrap, TrapItem>)                                             \
    ITEM(SoundTrapItem, StackableItem<ItemType::SoundTrap, TrapItem>)                                                  \
    ITEM(ToyGunItem, SingleItem<ItemType::Gun, GunItem>)                                                               \
    ITEM(FreezeGunItem, SingleItem<ItemType::Blaster, GunItem>)                                                        \
    ITEM(ShockerGunItem, SingleItem<ItemType::Shocker, GunItem>)                                                       \
    ITEM(GateKeyItem, SingleItem<ItemType::GateKey>)                                                                   \
    ITEM(MedKeyItem, SingleItem<ItemType::MedKey>)                                                                     \
    ITEM(SilverKeyItem, SingleItem<ItemType::SilverKey>)                                                               \
    ITEM(GoldenKeyItem, SingleItem<ItemType::GoldKey>)                                                                 \
    ITEM(SecretRocketItem, SingleItem<ItemType::SecretRocket>)                                                         \
    ITEM(CardSilverItem, SingleItem<ItemType::CardSilver>)                                                             \
    ITEM(CardBlueItem, SingleItem<ItemType::CardBlue>)                                                                 \
    ITEM(CardGoldItem, SingleItem<ItemType::CardGold>)                                                                 \
    ITEM(CardGreenItem, SingleItem<ItemType::CardGreen>)                                                               \
    ITEM(CardRedItem, SingleItem<ItemType::CardRed>)                                                                   \
    ITEM(AlienKeyItem, SingleItem<ItemType::AlienKey, ActivatedKeyItem>)                                               \
    ITEM(WaterValveItem, SingleItem<ItemType::WaterValve>)                                                             \
    ITEM(PrisonKeyItem, SingleItem<ItemType::PrisonKey>)                                                               \
    ITEM(ElectronicCardItem, SingleItem<ItemType::ElectronicCard>)                                                     \
    ITEM(ShovelItem, SingleItem<ItemType::Shovel>)                                                                     \
    ITEM(AppleGunItem, SingleItem<ItemType::AppleGun, GunItem>)                                                        \
    ITEM(EnergyCellItem, StackableItem<ItemType::EnergyCell, ItemOf<EnergyCellAdditionalData>>)                        \
    ITEM(CrystalItem, SingleItem<ItemType::Crystal>)                                                                   \
    ITEM(PaperRollItem, StackableItem<ItemType::PaperRoll>)                                                            \
    ITEM(AlienParcelItem, StackableItem<ItemType::AlienParcel, ParcelItem>)                                            \
    ITEM(ZombieTransmitterItem, SingleItem<ItemType::ZombieTransmitter>)                                               \
    ITEM(CompactDiscItem, StackableItem<ItemType::CompactDisc>)                                                        \
    ITEM(TractorsKeyItem, SingleItem<ItemType::TractorsKey>)                                                           \
    ITEM(FuelTankItem, SingleItem<ItemType::FuelTank>)                                                                 \
    ITEM(FirecrackerItem, StackableItem<ItemType::Firecracker>)                                                        \
    ITEM(WrenchItem, StackableItem<ItemType::Wrench>)                                                                  \
    ITEM(LighterFluidItem, StackableItem<ItemType::LighterFluid>)                                                      \
    ITEM(FishNetItem, StackableItem<ItemType::FishNet>)                                                                \
    ITEM(PiranhaBucketItem, StackableItem<ItemType::PiranhaBucket>)                                                    \
    ITEM(EmptyBucketItem, StackableItem<ItemType::EmptyBucket>)                                                        \
    ITEM(LighterItem, SingleItem<ItemType::Lighter>)                                                                   \
    ITEM(FireworksBoxItem, SingleItem<ItemType::FireworksBox>)                                                         \
    ITEM(HeadScarecrow, StackableItem<ItemType::HeadScarecrow>)                                                        \
    ITEM(LegsScarecrow, StackableItem<ItemType::LegsScarecrow>)                                                        \
    ITEM(BodyScarecrow, StackableItem<ItemType::BodyScarecrow>)                                                        \
    ITEM(FlaskOfOilItem, SingleItem<ItemType::FlaskOfOil>)                                                             \
    ITEM(SawItem, SingleItem<ItemType::Saw>)                                                                           \
    ITEM(ScrapItem, SingleItem<ItemType::Scrap>)                                                                       \
    ITEM(LollipopItem, StackableItem<ItemType::Lollipop>)                                                              \
    ITEM(PumpkinItem, StackableItem<ItemType::Pumpkin>)                                                                \
    ITEM(BucketOfWaterItem, StackableItem<ItemType::BucketOfWater>)                                                    \
    ITEM(BombItem, StackableItem<ItemType::Bomb>)                                                                      \
    ITEM(DroneItem, SingleItem<ItemType::Drone>)                                                                       \
    ITEM(CookieSleighItem, SingleItem<ItemType::CookieSleigh>)                                                         \
    ITEM(CookieManItem, SingleItem<ItemType::CookieMan>)                                                               \
    ITEM(PlayStationItem, SingleItem<ItemType::PlayStation>)                                                           \
    ITEM(RadioControlledCarItem, SingleItem<ItemType::RadioControlledCar>)                                             \
    ITEM(GiftItem, StackableItem<ItemType::Gift, ParcelItem>)                                                          \
    ITEM(GiftBoxItem, StackableItem<ItemType::GiftBox>)                                                                \
    ITEM(DragonGunItem, SingleItem<ItemType::DragonGun, GunItem>)                                                      \
    ITEM(FirecrackerTrapItem, StackableItem<ItemType::FirecrackerTrap, TrapItem>)                                      \
    ITEM(FlowerGunItem, SingleItem<ItemType::FlowerGun, GunItem>)                                                      \
    ITEM(FlowerTrapItem, StackableItem<ItemType::FlowerTrap, TrapItem>)                                                \
    ITEM(EggGunItem, SingleItem<ItemType::EggGun, GunItem>)                                                            \
    ITEM(EggTrapItem, StackableItem<ItemType::EggTrap, TrapItem>)                                                      \
    ITEM(ChakraGunItem, SingleItem<ItemType::ChakraGun, GunItem>)                                                      \
    ITEM(PaintBalloonTrapItem, StackableItem<ItemType::PaintBalloonTrap, TrapItem>)                                    \
    ITEM(PotItem, StackableItem<ItemType::Pot>)                                                                        \
    ITEM(CryoPlantItem, StackableItem<ItemType::CryoPlant>)                                                            \
    ITEM(CryoCapsuleItem, StackableItem<ItemType::CryoCapsule>)                                                        \
    ITEM(GearItem, StackableItem<ItemType::Gear>)                                                                      \
    ITEM(FishingRodItem, StackableItem<ItemType::FishingRod>)                                                          \
    ITEM(MagnetItem, StackableItem<ItemType::Magnet>)                                                                  \
    ITEM(SecateurItem, SingleItem<ItemType::Secateur>)                                                                 \
    ITEM(FertilizerItem, SingleItem<ItemType::Fertilizer>)                                                             \
    ITEM(CheeseItem, SingleItem<ItemType::Cheese>)                                                                     \
    ITEM(ButterflyItem, SingleItem<ItemType::Butterfly>)                                                               \
    ITEM(CrowBarItem, SingleItem<ItemType::CrowBar>)                                                                   \
    ITEM(NewYearPresentItem, StackableItem<ItemType::NewYearPresent>)                                                  \
    ITEM(NewYearPartyPopperItem, StackableItem<ItemType::NewYearPartyPopper>)                                          \
    ITEM(NewYearMiniTreeItem, StackableItem<ItemType::NewYearMiniTree>)                                                \
    ITEM(CupboardLockHandleItem, SingleItem<ItemType::CupboardLockHandle>)                                             \
    ITEM(CrabGunQuestItem, SingleItem<ItemType::CrabGunQuest>)                                                         \
    ITEM(CrabKeyItem, SingleItem<ItemType::CrabKey>)                                                                   \
    ITEM(RovereBlueprintItem, SingleItem<ItemType::RovereBlueprint>)                                                   \
    ITEM(CardPurpleItem, SingleItem<ItemType::CardPurple>)                                                             \
    ITEM(RovereFuelCanItem, SingleItem<ItemType::RovereFuelCan>)                                                       \
    ITEM(RovereMemoryChipItem, SingleItem<ItemType::RovereMemoryChip>)                                                 \
    ITEM(ToyDuckItem, SingleItem<ItemType::ToyDuck>)                                                                   \
    ITEM(KingToyDuckItem, SingleItem<ItemType::KingToyDuck>)                                                           \
    ITEM(CardCraneItem, SingleItem<ItemType::CraneCard>)                                                               \
    ITEM(GreenKeyItem, SingleItem<ItemType::GreenKey>)                                                                 \
    ITEM(BlueKeyItem, SingleItem<ItemType::BlueKey>)                                                                   \
    ITEM(CrabWaterBoxItem, SingleItem<ItemType::CrabWaterBox>)                                                         \
    ITEM(CrabWaterScannerItem, SingleItem<ItemType::CrabWaterScanner>)                                                 \
    ITEM(ScannerItem, SingleItem<ItemType::Scanner>)                                                                   \
    ITEM(ShellMonsterCandyItem, SingleItem<ItemType::ShellMonsterCandy>)                                               \
    ITEM(ConsoleKeyItem, SingleItem<ItemType::ConsoleKey>)

// Takes the type as a variable argument because the preprocessor splits at commas and angle
// brackets do not protect them. The row for FreezeTrapItem arrives as three arguments: the name,
// "StackableItem<ItemType::IceTrap" and "TrapItem>". __VA_ARGS__ puts the last two together again
// with their comma, which gives using FreezeTrapItem = StackableItem<ItemType::IceTrap, TrapItem>.
// With two fixed parameters the rows that name a base would not compile, so another ITEM written
// for this list needs the same form. The semicolon belongs to the macro, since the rows have no
// separator between them.
#define ITEM(name, ...) using name = __VA_ARGS__;
// Declares the aliases in the global namespace. They need not be spelled like their enumerators:
// BulletItem is StickyBullet, FreezeTrapItem is IceTrap and FreezeGunItem is Blaster, so search by
// ItemType when following a stored number. HeadScarecrow is both an alias and an enumerator,
// without a clash, because ItemType is a scoped enum. An alias makes no new class: two rows with
// equal template arguments would compile as two names of one type, so the compiler does not catch
// an ItemType entered twice under different names. ItemType::None has no row. ITEM is undefined
// afterwards to leave that short name free.
ITEM_CATALOGUE(ITEM)
#undef ITEM
