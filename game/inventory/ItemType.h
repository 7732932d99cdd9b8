/*
 * Keeps the item types in one list of names and numbers and expands it twice, once into the enum
 * and once into its description for reflection, so the two cannot drift apart. The numbers have
 * gaps, as from 24 to 27 and from 29 to 31, so a loop from the first to the last would meet values
 * that are no enumerator.
 */
#pragma once

#include <boost/describe/enum.hpp>

// What the inventory can hold. The numbers are stored; the names are the addresses of the things in a level.
// clang-format off
#define ITEM_TYPES(X) \
    X(None, 0) \
    X(Apple, 1) \
    X(Battery, 2) \
    X(StickyBullet, 3) \
    X(Nippers, 4) \
    X(SkinBox, 5) \
    X(IceTrap, 6) \
    X(ElectroTrap, 7) \
    X(SoundTrap, 8) \
    X(Gun, 9) \
    X(Blaster, 10) \
    X(Shocker, 11) \
    X(GateKey, 12) \
    X(MedKey, 13) \
    X(SilverKey, 14) \
    X(GoldKey, 15) \
    X(SecretRocket, 16) \
    X(CardSilver, 17) \
    X(CardBlue, 18) \
    X(CardGold, 19) \
    X(CardGreen, 20) \
    X(CardRed, 21) \
    X(AlienKey, 22) \
    X(WaterValve, 23) \
    X(PrisonKey, 24) \
    X(ElectronicCard, 27) \
    X(Shovel, 28) \
    X(AppleGun, 29) \
    X(EnergyCell, 31) \
    X(Crystal, 32) \
    X(PaperRoll, 33) \
    X(AlienParcel, 34) \
    X(ZombieTransmitter, 40) \
    X(CompactDisc, 41) \
    X(TractorsKey, 42) \
    X(FuelTank, 43) \
    X(Firecracker, 44) \
    X(Wrench, 46) \
    X(LighterFluid, 47) \
    X(FishNet, 48) \
    X(PiranhaBucket, 49) \
    X(EmptyBucket, 50) \
    X(Lighter, 51) \
    X(FireworksBox, 52) \
    X(HeadScarecrow, 53) \
    X(LegsScarecrow, 54) \
    X(BodyScarecrow, 55) \
    X(FlaskOfOil, 56) \
    X(Saw, 57) \
    X(Scrap, 60) \
    X(Lollipop, 61) \
    X(Pumpkin, 62) \
    X(BucketOfWater, 64) \
    X(Bomb, 65) \
    X(Drone, 66) \
    X(CookieSleigh, 67) \
    X(CookieMan, 68) \
    X(PlayStation, 69) \
    X(RadioControlledCar, 70) \
    X(Gift, 71) \
    X(GiftBox, 72) \
    X(DragonGun, 73) \
    X(FirecrackerTrap, 74) \
    X(FlowerGun, 75) \
    X(FlowerTrap, 76) \
    X(EggGun, 77) \
    X(EggTrap, 78) \
    X(ChakraGun, 79) \
    X(PaintBalloonTrap, 80) \
    X(Pot, 81) \
    X(CryoPlant, 82) \
    X(CryoCapsule, 83) \
    X(Gear, 84) \
    X(FishingRod, 85) \
    X(Magnet, 86) \
    X(Secateur, 87) \
    X(Fertilizer, 88) \
    X(Cheese, 89) \
    X(Butterfly, 90) \
    X(CrowBar, 91) \
    X(NewYearPresent, 92) \
    X(NewYearPartyPopper, 93) \
    X(NewYearMiniTree, 94) \
    X(CupboardLockHandle, 95) \
    X(CrabGunQuest, 96) \
    X(CrabKey, 97) \
    X(RovereBlueprint, 98) \
    X(CardPurple, 99) \
    X(RovereFuelCan, 100) \
    X(RovereMemoryChip, 101) \
    X(ToyDuck, 102) \
    X(KingToyDuck, 103) \
    X(CraneCard, 104) \
    X(GreenKey, 105) \
    X(BlueKey, 106) \
    X(CrabWaterBox, 107) \
    X(CrabWaterScanner, 108) \
    X(Scanner, 109) \
    X(ShellMonsterCandy, 110) \
    X(ConsoleKey, 111)
// clang-format on

enum class ItemType
{
// Writes each number out: X(Shovel, 28) becomes Shovel = 28. Rows can be moved or removed without
// shifting the others, whereas a changed number would give stored items another meaning.
#define ITEM_TYPE(name, value) name = value,
    // Two rows with one number would compile, as C++ allows equal enumerators, so check that a new
    // number is free.
    ITEM_TYPES(ITEM_TYPE)
#undef ITEM_TYPE
};

// The form with begin and end takes one entry per macro call, which suits a list expanded row by
// row; the number goes unused here.
BOOST_DESCRIBE_ENUM_BEGIN(ItemType)
#define ITEM_TYPE(name, value) BOOST_DESCRIBE_ENUM_ENTRY(ItemType, name)
ITEM_TYPES(ITEM_TYPE)
#undef ITEM_TYPE
BOOST_DESCRIBE_ENUM_END(ItemType)
