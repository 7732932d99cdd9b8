/*
 * Holds the list of window types once, as a macro, and builds the enum from it. WINDOW_TYPES(X)
 * calls X(name, value) for each entry, so the same list can be expanded into other forms, as
 * WindowType.cpp does for its table of names and its check for distinct numbers. Code that needs
 * an enumerator by name includes this header; code that just passes a type on can do with
 * WindowTypeName.h, which repeats the declarations of the functions and of the JSON
 * specialization. A signature changed here therefore has to be changed there and in WindowType.cpp
 * as well.
 */
#pragma once

#include "engine/base/Records.h"

// Every screen, bar and popup of the game. The values are stored and the names read from outside: neither changes.
// clang-format off
#define WINDOW_TYPES(X) \
    X(Undefined, 0) \
    X(NoInternetInfo, 100) \
    X(NoInternetNotifier, 200) \
    X(UpdateGame, 550) \
    X(RateUs, 600) \
    X(MainMenuTopBar, 700) \
    X(AdsSaleInfo, 800) \
    X(DisableAdsPopup, 851) \
    X(SettingsPopup, 900) \
    X(Requirements, 1000) \
    X(RightBarMainMenu, 1100) \
    X(HudMiniDendroid, 1102) \
    X(HudRobocatMinigame, 1103) \
    X(WheelOfFortune, 1200) \
    X(StartNewGame, 1300) \
    X(Difficulty, 1400) \
    X(ChangeLevel, 1401) \
    X(DailyTasks, 1500) \
    X(RebornVehicle, 1510) \
    X(SkinSwipe, 1700) \
    X(MainMenuBottomBar, 1900) \
    X(NoInternetRestriction, 2000) \
    X(AchievementsPanel, 2100) \
    X(QuillonTV, 2150) \
    X(RewardPanel, 2160) \
    X(MainMenuCenterBar, 2200) \
    X(PrivacyPolicy, 2300) \
    X(Preloader, 2400) \
    X(Shop, 2450) \
    X(ShopScreenBlocker, 2451) \
    X(SkinBoxesInfo, 2475) \
    X(OpenSkinBoxPopup, 2500) \
    X(OpeningSkinBoxPanel, 2600) \
    X(SkinOhNoPanel, 2700) \
    X(EquippedSkinView, 2800) \
    X(SkinsCatalog, 2900) \
    X(OfferEntrancePopup, 2910) \
    X(LoadingAds, 2950) \
    X(PreAdTimer, 2955) \
    X(Chapters, 2960) \
    X(Missions, 2965) \
    X(GameMode, 2970) \
    X(SeasonReward, 3000) \
    X(HudMinimapBar, 3100) \
    X(MissionWinpopup, 3120) \
    X(MissionTimerBar, 3130) \
    X(HudTopBar, 3200) \
    X(HudSettingsBar, 3205) \
    X(MissionFailpopup, 3220) \
    X(ChapterWinPopup, 3225) \
    X(ErrorPopup, 3300) \
    X(PopupText, 3330) \
    X(PopupTextShadowed, 3331) \
    X(HudCenterBar, 3350) \
    X(HudControlBar, 3400) \
    X(HudBeltBar, 3500) \
    X(HudCheatsBar, 3600) \
    X(PopupReborn, 3650) \
    X(PopupCodeLock, 3700) \
    X(PopupNewspaper, 3800) \
    X(PopupNotEnoughApples, 3900) \
    X(AlienTablet, 4000) \
    X(ScreenBlocker, 4100) \
    X(TouchPad, 4500) \
    X(FinishGame, 4600) \
    X(QuestArcCompleteDummyWindow, 4612) \
    X(QuestRewardWindow, 4613) \
    X(PlayerWanted, 4625) \
    X(TripBook, 4725) \
    X(BackpackView, 4800) \
    X(ChestView, 4810) \
    X(BeltView, 4820) \
    X(ItemDescriptionView, 4830) \
    X(MissionExitPopup, 4840) \
    X(AlienTabletHud, 4850) \
    X(SchemaPortalActivation, 4870) \
    X(PromocodeEnter, 4871) \
    X(PromocodeReward, 4881) \
    X(QuestsDoneCounter, 4900) \
    X(FadeEffectView, 4910) \
    X(HudScareProgress, 4970) \
    X(EventInfo, 4982) \
    X(EventInfoReward, 4983) \
    X(GameEventHud, 4990) \
    X(SimpleRewardPanel, 5000) \
    X(PotionMaker, 5010) \
    X(ChineseNewYearEvent, 5050) \
    X(GoldenPassSaleWindow, 5061) \
    X(SkinSelectorTopBar, 5080) \
    X(PopupTimeOff, 5101) \
    X(HudSpaceshipControls, 5200) \
    X(Level4HudTopBar, 5201) \
    X(TutorialWindowLevel4, 5202) \
    X(SpaceArcadeHudTopBar, 5203) \
    X(SpaceArcadeGameOver, 5204) \
    X(PopupRebornLevel4, 5210) \
    X(PopupRebornLevel4V2, 5220) \
    X(CitySkinQuarterEquip, 5300) \
    X(CitySkinSelectElement, 5400) \
    X(CongratsPopup, 5431) \
    X(CitySkinShopMain, 5500) \
    X(CitySkinBundleShop, 5530) \
    X(CitySkinSpecialOffer, 5560) \
    X(CitySkinProps, 5590) \
    X(CitySkinBundleBill, 5620) \
    X(CitySkinBundlePreview, 5680) \
    X(CheatPanel, 6000) \
    X(LoadingWindow, 6100) \
    X(SpaceArcadeLoadingWindow, 6110) \
    X(NewYearFireworksPopup, 7000) \
    X(NewYearNoItemPopup, 7001) \
    X(MinigamePipes, 9091) \
    X(MiniGameWiresRovere, 9092) \
    X(MiniGameWiresRazad, 9093) \
    X(MiniGameWiresCameras, 9094) \
    X(HouseSkin, 9101) \
    X(SkinRarityFilter, 9103) \
    X(NeighbourSKinV2, 9104) \
    X(SimplePopupText, 9200) \
    X(DetectiveWindow, 9300) \
    X(DetectiveHud, 9301) \
    X(DetectiveTutorialWindow, 9302) \
    X(QuestHintPopup, 9310) \
    X(MiniGameGears, 10000) \
    X(MinigamePoliceCamerasHud, 10001) \
    X(GenericCoinsPopup, 10002) \
    X(MinigamePoliceCamerasVisorEffect, 10003) \
    X(MinigamePoliceCamerasReward, 10004) \
    X(MinigameLeverUI, 10010) \
    X(HudMinigameBugs, 10015) \
    X(HudMinigameCrane, 10020) \
    X(CraneMinigameTutorialWindow, 10021) \
    X(ExitAppPopup, 10100) \
    X(TutorialPolicemanMiniGame1, 10252) \
    X(TutorialPolicemanMiniGame2, 10282) \
    X(TutorialPolicemanMiniGame3, 10292) \
    X(TutorialPolicemanMiniGame4, 10352) \
    X(TutorialPolicemanMiniGame5, 10392) \
    X(SellSimilarSkins, 11000) \
    X(BaseOfferPopup, 11500) \
    X(DoubleOfferPopup, 11510) \
    X(DailyBonusPopup, 11800) \
    X(MainMenuDailyBonusBar, 11850) \
    X(SelectAdModePopup, 11900) \
    X(SaveGamePopup, 11950) \
    X(RandomGiftSpinner, 12000) \
    X(HudMinigameEavesdropping, 13000) \
    X(MinigameFindItemHud, 15000)
// clang-format on

enum class WindowType : int
{
// Makes one enumerator of each entry: X(Shop, 2450) becomes "Shop = 2450,". It is undefined right
// after the enum because WindowType.cpp defines the same macro name with another body.
#define WINDOW_TYPE(name, value) name = value,
    // Each entry brings its own value, so its place in the list doesn't affect the numbers. A
    // repeated name fails to compile here, a repeated number only at the static_assert in
    // WindowType.cpp.
    WINDOW_TYPES(WINDOW_TYPE)
#undef WINDOW_TYPE
};

// By its exact name, or by its number.
std::optional<WindowType> ParseWindowType(const std::string& text);
// Gives the listed name, or the digits if the number has none: WindowType::Shop becomes "Shop",
// WindowType(1) becomes "1". ParseWindowType turns both back into the same type.
std::string ToString(WindowType type);
// Those that a notification may open: what the main menu's own buttons open.
std::optional<WindowType> ParseNotificationWindow(const std::string& text);

// C++ wants this declared before the first use that would instantiate Records::Custom<WindowType>,
// so code that reads or writes a window type in a record has to include it first.
template <>
struct Records::Custom<WindowType>
{
    // Takes a string or a number. An unknown string is reported together with a suggestion from
    // the known names and gives false, with type left as it was; a number isn't looked up in the
    // list.
    static bool Read(const JsonIn& in, WindowType& type);
    // Writes the number even where a name was read: "Shop" goes out as 2450.
    static void Write(const JsonOut& out, const WindowType& type);
};
