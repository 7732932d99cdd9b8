/*
 * Gives features one place for the names, prices, times and lookups they share, split into Const,
 * GlobalConst and Scenes. Plain numbers and words are inline constants whose value is visible
 * here. The larger lists and maps are only declared and get their contents in Const.cpp during
 * start-up, so static initialisers of other source files can't count on them being filled. The
 * functions work out their result on call, since it depends on the navigation mesh or an argument.
 */
#pragma once

#include "engine/base/Records.h"
#include "game/core/constants/HouseSkinCatalogPages.h"
#include "game/core/constants/NoiseSource.h"

// Declared without its values: enough for the vector that DefaultInventoryTypes returns, and it
// spares including the item header.
enum class InventoryType;

// Words, lists and numbers that many features share.
namespace Const
{
    inline constexpr int TopSortWindow = 9999; // canvas order of an offer that opens above everything

    // These are pointers to characters, so == between two of them compares addresses, not text;
    // one side has to be a std::string.
    inline constexpr const char* APPLE = "Apple";
    inline constexpr const char* BATTERY = "Battery";
    inline constexpr const char* SOUND_TRAP = "SoundTrap";
    inline constexpr const char* ELECTRO_TRAP = "ElectroTrap";
    inline constexpr const char* ICE_TRAP = "IceTrap";
    // Stands for a choice and is not itself in LIST_TRAPS.
    inline constexpr const char* RndTrap = "RndTrap"; // drawn from LIST_TRAPS
    inline constexpr const char* MissionsZone = "MissionsZone";
    inline constexpr const char* SEASON_REWARD = "EventFebruarySeasonReward2023";
    inline constexpr const char* SKIN_NEIGHBOUR_3_PIXELMAN = "SKIN_NEIGHBOUR_3_PIXELMAN";
    inline constexpr const char* SKIN_DEFAULT_minecraft = "SKIN_DEFAULT_minecraft";

    inline constexpr int DEFAULT_REBORN_PRICE = 125; // golden apples
    inline constexpr int ApplesForRebornLevel4 = 100;
    inline constexpr float DEFAULT_REBORN_TIME = 4; // seconds
    inline constexpr float TimeForSpaceArcadeExit = 5;
    inline constexpr float PopupFadeInOutTime = 0.4f;
    inline constexpr float RestartFadeInTime = 3;
    inline constexpr int DaysOfWeek = 7;
    // An int in milliseconds, while the times above are floats: 2000 is 2 seconds.
    inline constexpr int ShowPanelDelay = 2000; // milliseconds
    inline constexpr int GameOverDelay = 1000;

    inline constexpr const char* ProductCatalogConcreteV2 = "ProductCatalogConcreteV2";
    inline constexpr const char* RidazizuSkinsTemplatesPath = "Ridazizu/SkinTemplates/";
    inline constexpr const char* RemoteConfigsEnvironmentPath = "RemoteConfigs/Environment";
    inline constexpr const char* HouseSkinImagesPath = "HouseSkins/OldImages/";
    inline constexpr const char* HouseSkinTemplatesPath = "HouseSkins/Templates/";
    inline constexpr const char* InventoryItemsViewPoolableListPath = "InventoryItems/";
    inline constexpr const char* EventSpritesPath = "EventSprites/";
    inline constexpr const char* InventoryItemsViewPoolConfig = "InventoryItemsViewPoolConfig";
    inline constexpr const char* AlphatestHologramShader = "Custom/AlphatestHologramShader";
    inline constexpr const char* GrayscaleShader = "Grayscale";
    inline constexpr const char* ScanScale = "_ScanScale"; // material values
    inline constexpr const char* RimColor = "_RimColor";
    inline constexpr const char* GrayscaleAmount = "_GrayscaleAmount";
    inline constexpr const char* NeighbourDifficultyAnimationIdle = "Idle";
    inline constexpr const char* NeighbourDifficultyAnimationRun = "Run";
    inline constexpr const char* NeighbourDifficultyAnimationCatch = "Catch";
    inline constexpr const char* NeighbourDifficultyAnimationInsane = "Insane";
    inline constexpr const char* HouseSkinCatalogPage = "HouseSkinCatalogPage"; // views
    inline constexpr const char* HouseSkinCatalogPageButtonView = "HouseSkinCatalogPageButtonView";
    inline constexpr const char* FlowParamHelpArrowTarget = "HelpArrowTarget";
    inline constexpr const char* FlowParamQuestTaskId = "TaskId";

    inline constexpr float PlayerRaycastLength = 2.5f;
    // Repeats the text of ICE_TRAP, SOUND_TRAP and ELECTRO_TRAP, so a changed name has to change
    // in both places.
    inline const std::vector<std::string> LIST_TRAPS = {"IceTrap", "SoundTrap", "ElectroTrap"};
    inline const std::vector<std::string> GlobalQuestProperties
        = {"IsMusicalInstrumentsPazzleWasDone", "IsGarageWashingMachineWasDone"}; // survive a reset of quest progress

    extern const std::vector<std::pair<std::string, std::string>> Languages; // name, its own name
    extern const std::vector<std::string> PreloadSprites, PreloadTemplates, PreloadBundles;
    // Has five codes, so a lookup has to allow for a language without an entry.
    extern const std::map<std::string, std::string> LocalizationFontAssetMap; // language code to font

    // The one map of the three with an entry for None.
    extern const std::map<HouseSkinCatalogPages, std::string> HouseSkinCatalogPagesKeys; // terms
    extern const std::map<HouseSkinCatalogPages, std::string> HouseSkinCatalogItemsByType; // views
    extern const std::map<HouseSkinCatalogPages, std::string> HouseSkinCatalogItemsButtonByType; // views
    // A neighbour's skin without its colours.
    inline const std::vector<std::string> DesaturatedShaders
        = {"Custom/Skins/SimpleLitDesaturated", "Custom/Skins/SimpleLitDesaturatedCutout"};
    // Inventories that there always are.
    std::vector<InventoryType> DefaultInventoryTypes();

    // Areas of the navigation mesh, looked up once.
    int SWIM_NAVIGATION_AREA();
    int ELEVATOR_NAVIGATION_AREA();
    // A bit for the area's index, in contrast to the index above; 0 when there is no such area.
    int SWIM_NAVIGATION_MASK();

    // The number of source picks the table entry, so a new NoiseSource needs a level in both
    // tables.
    int NoiseSourceLevels(NoiseSource source);
    int MinigameFindItemNoiseSourceLevels(NoiseSource source);
}

// Real time that long start-up loops may take before they give up the frame.
namespace GlobalConst
{
    // About 0.033 seconds, one frame at 30 frames a second.
    inline constexpr float MaxDeltaTime = 1.0f / 30;
}

namespace Scenes
{
    // Written out here, while SceneEntry takes its names from levels.json; a scene named in both
    // has to be renamed in both.
    inline const std::string StartScene = "StartScene", MenuScene = "DuziZireVaro", LoadingScene = "LoadScene",
                             SpaceArcadeLoadingScene = "SpaceArcadeLoadingScene", Level1 = "Level1",
                             Level1Minecraft = "Level1_Minecraft", Level2 = "Level2", Level3 = "Level3",
                             Level4 = "Level4", SpaceShooterArcadeLevel = "SpaceShooterArcade", ZuzeRuze = "ZuzeRuze",
                             RoviZav = "RoviZav", TestScene = "TestScene";
}
