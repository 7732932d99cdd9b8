#pragma once

#include <boost/describe/enum.hpp>

// What the inventory can hold. The numbers are stored; the names are the addresses of the things in a level.
enum class ItemType
{
    None = 0,
    Apple = 1,
    Battery = 2,
    StickyBullet = 3,
    Nippers = 4,
    SkinBox = 5,
    IceTrap = 6,
    ElectroTrap = 7,
    SoundTrap = 8,
    Gun = 9,
    Blaster = 10,
    Shocker = 11,
    GateKey = 12,
    MedKey = 13,
    SilverKey = 14,
    GoldKey = 15,
    SecretRocket = 16,
    CardSilver = 17,
    CardBlue = 18,
    CardGold = 19,
    CardGreen = 20,
    CardRed = 21,
    AlienKey = 22,
    WaterValve = 23,
    PrisonKey = 24,
    ElectronicCard = 27,
    Shovel = 28,
    AppleGun = 29,
    EnergyCell = 31,
    Crystal = 32,
    PaperRoll = 33,
    AlienParcel = 34,
    ZombieTransmitter = 40,
    CompactDisc = 41,
    TractorsKey = 42,
    FuelTank = 43,
    Firecracker = 44,
    Wrench = 46,
    LighterFluid = 47,
    FishNet = 48,
    PiranhaBucket = 49,
    EmptyBucket = 50,
    Lighter = 51,
    FireworksBox = 52,
    HeadScarecrow = 53,
    LegsScarecrow = 54,
    BodyScarecrow = 55,
    FlaskOfOil = 56,
    Saw = 57,
    Scrap = 60,
    Lollipop = 61,
    Pumpkin = 62,
    BucketOfWater = 64,
    Bomb = 65,
    Drone = 66,
    CookieSleigh = 67,
    CookieMan = 68,
    PlayStation = 69,
    RadioControlledCar = 70,
    Gift = 71,
    GiftBox = 72,
    DragonGun = 73,
    FirecrackerTrap = 74,
    FlowerGun = 75,
    FlowerTrap = 76,
    EggGun = 77,
    EggTrap = 78,
    ChakraGun = 79,
    PaintBalloonTrap = 80,
    Pot = 81,
    CryoPlant = 82,
    CryoCapsule = 83,
    Gear = 84,
    FishingRod = 85,
    Magnet = 86,
    Secateur = 87,
    Fertilizer = 88,
    Cheese = 89,
    Butterfly = 90,
    CrowBar = 91,
    NewYearPresent = 92,
    NewYearPartyPopper = 93,
    NewYearMiniTree = 94,
    CupboardLockHandle = 95,
    CrabGunQuest = 96,
    CrabKey = 97,
    RovereBlueprint = 98,
    CardPurple = 99,
    RovereFuelCan = 100,
    RovereMemoryChip = 101,
    ToyDuck = 102,
    KingToyDuck = 103,
    CraneCard = 104,
    GreenKey = 105,
    BlueKey = 106,
    CrabWaterBox = 107,
    CrabWaterScanner = 108,
    Scanner = 109,
    ShellMonsterCandy = 110,
    ConsoleKey = 111
};
BOOST_DESCRIBE_ENUM_BEGIN(ItemType)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, None)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Apple)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Battery)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, StickyBullet)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Nippers)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, SkinBox)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, IceTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ElectroTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, SoundTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Gun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Blaster)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Shocker)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, GateKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, MedKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, SilverKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, GoldKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, SecretRocket)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardSilver)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardBlue)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardGold)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardGreen)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardRed)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, AlienKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, WaterValve)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, PrisonKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ElectronicCard)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Shovel)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, AppleGun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, EnergyCell)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Crystal)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, PaperRoll)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, AlienParcel)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ZombieTransmitter)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CompactDisc)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, TractorsKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FuelTank)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Firecracker)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Wrench)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, LighterFluid)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FishNet)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, PiranhaBucket)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, EmptyBucket)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Lighter)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FireworksBox)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, HeadScarecrow)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, LegsScarecrow)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, BodyScarecrow)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FlaskOfOil)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Saw)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Scrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Lollipop)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Pumpkin)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, BucketOfWater)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Bomb)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Drone)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CookieSleigh)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CookieMan)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, PlayStation)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, RadioControlledCar)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Gift)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, GiftBox)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, DragonGun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FirecrackerTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FlowerGun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FlowerTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, EggGun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, EggTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ChakraGun)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, PaintBalloonTrap)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Pot)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CryoPlant)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CryoCapsule)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Gear)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, FishingRod)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Magnet)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Secateur)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Fertilizer)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Cheese)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Butterfly)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CrowBar)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, NewYearPresent)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, NewYearPartyPopper)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, NewYearMiniTree)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CupboardLockHandle)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CrabGunQuest)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CrabKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, RovereBlueprint)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CardPurple)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, RovereFuelCan)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, RovereMemoryChip)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ToyDuck)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, KingToyDuck)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CraneCard)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, GreenKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, BlueKey)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CrabWaterBox)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, CrabWaterScanner)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, Scanner)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ShellMonsterCandy)
BOOST_DESCRIBE_ENUM_ENTRY(ItemType, ConsoleKey)
BOOST_DESCRIBE_ENUM_END(ItemType)
