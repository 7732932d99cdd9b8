/*
 * Declares a tabbed difficulty window as a view and its controller. The view raises two events, a
 * pressed button and the tutorial toggle, and the controller takes them in its two OnEvent
 * overloads; what has to be shown goes back through the view's setters. DifficultyBtn comes from
 * the header of the V2 window, so both windows share one set of button values, and a change to
 * that enum reaches both.
 */
#pragma once

#include "game/menu/DifficultyV2.h"

class Difficulty;
class RewardedAdvert;
class Slider;
struct IApplesHolder;
struct IAudioSystem;

namespace DifficultyTabsEvents
{
    struct IDifficultyBtnClick : IEvent<IDifficultyBtnClick, DifficultyBtn>
    {
    };
    // Carries the toggle's value to the controller. The V2 window has no such event: there the
    // toggle is read when a new game begins.
    struct ITutorialToggleClick : IEvent<ITutorialToggleClick, bool>
    {
    };
}

class DifficultyView
    : public ViewUi<Difficulty, DifficultyTabsEvents::IDifficultyBtnClick, DifficultyTabsEvents::ITutorialToggleClick>
{
public:
    Task<> Initialize() override;
    void ChangeMode(DifficultyMode mode, const std::string& savedDifficulty);
    void SlideProgress(const DifficultySettings& settings);
    void SetAppleCount(int count);
    void SetTutorial(bool isOn);
    bool IsTutorial() const;

private:
    void SelectTab(std::size_t index);

    Ref<Button> ghostBtn, normalBtn, hardBtn, insaneBtn; // the tabs
    Ref<Button> backToMenuBtn, playBtn, playNewGameBtn, playForAdsBtn, applesBtn;
    Ref<Toggle> tutorialToggle;
    std::vector<Ref<Text>> _buttonsTexts;
    std::vector<Ref<Slider>> _progressBars; // quests, hints, hunters, traps
    Ref<Text> _applesCount;
    // Names the members for reflection. A field that is added above but not here still compiles,
    // yet code that walks the description won't see it.
    BOOST_DESCRIBE_CLASS(DifficultyView, (ScenarioView), (), (),
        (ghostBtn, normalBtn, hardBtn, insaneBtn, backToMenuBtn, playBtn, playNewGameBtn, playForAdsBtn, applesBtn,
            tutorialToggle, _buttonsTexts, _progressBars, _applesCount))
};

// The difficulty window with tabs, which shows what each mode changes. Games begin in the catalogue of house skins, and
// Ghost for an advert. The menu has DifficultyV2 in its place; a list of windows names the one that a scene wants.
class Difficulty : public Extends<Controller<DifficultyView>, DifficultyTabsEvents::IDifficultyBtnClick,
                       DifficultyTabsEvents::ITutorialToggleClick>
{
public:
    Difficulty(DifficultyDataHolder& difficultyDataHolder, DifficultyView& view, IWindowHandler& windowHandler,
        RewardedAdvert& rewardedAdvert, IAudioSystem& audioSystem, SkinsController& skinsController,
        IApplesHolder& applesHolder, InventoryHandler& inventoryHandler, GameProgressCtrl& gameProgressCtrl,
        AnalyticProvider& analyticProvider, PlayerDataHolder& playerDataHolder, GlobalDataHolder& globalDataHolder);
    void Open(const std::any& openData) override;
    void OnClose() override;
    // The tag only picks the overload, one for each event named in Extends.
    void OnEvent(EventTag<DifficultyTabsEvents::IDifficultyBtnClick>, DifficultyBtn button) override;
    void OnEvent(EventTag<DifficultyTabsEvents::ITutorialToggleClick>, bool isOn) override;

private:
    void DifficultyChanger(DifficultyMode mode);
    void OpenCatalogue(std::function<void()> onPlay);
    void Play();
    void NewGame();
    Task<> StartGhostMode();
    void UpdateApplesCount();

    // Held by reference: the window owns none of these, so each must outlive it.
    DifficultyDataHolder& _difficultyDataHolder;
    RewardedAdvert& _rewardedAdvert;
    IAudioSystem& _audioSystem;
    SkinsController& _skinsController;
    IApplesHolder& _applesHolder;
    InventoryHandler& _inventoryHandler;
    GameProgressCtrl& _gameProgressCtrl;
    AnalyticProvider& _analyticProvider;
    PlayerDataHolder& _playerDataHolder;
    GlobalDataHolder& _globalDataHolder;
};
