/*
 * Declares two window pairs, the weekly gift popup and the calendar's button in the main menu,
 * each split into a view that holds the widgets and a controller that decides what they show.
 * Clicks travel as empty event types: the view is parameterised with them, and the controller
 * implements an OnEvent for each. The popup's controller also hears two calendar signals, and both
 * lead to ShowWeek. The two controllers share the DailyBonusProvider they are given.
 */
#pragma once

#include "game/menu/dailybonus/DailyBonus.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/View.h"

// Names suffice here because the classes appear only behind references, Ref, Service or
// shared_ptr. Code that calls into them must include their own headers.
class AddedEffectManager;
class AnalyticProvider;
class ComplexTextUi;
class DifficultyNeighbour;
class EventAggregator;
class Graphic;
class Image;
class NoInternetDisablerFactory;
class PulsatingButton;
class RawImage;
class SkinsCollections;
class Slider;
class Sprite;
class Text;
class ViewPool;

// One day of the week in the popup: a picture of its gift, or the live model of a skin.
class DailyRewardItemView : public View
{
public:
    // Numbering starts at 1, so a zeroed ViewState equals none of the named states.
    enum class ViewState
    {
        Claimed = 1,
        Active = 2,
        Locked = 3
    };
    void Init(const DailyBonusItemConfig& day, int number);
    void SetState(ViewState state);
    // The Ref is taken by value, so the task holds its own handle for as long as the animation
    // runs.
    Task<> ShowAddedEffect(Ref<AddedEffectManager> addedEffectManager);
    void HideSkin();
    ::Button& Button() const { return *button; }
    static std::shared_ptr<Sprite> GetSprite(const ProductPayout& payout);

private:
    // The id is a copy because a suspended task may outlive the caller's string.
    Task<> SpawnDifficultyNeighbour(std::string skinId);

    Ref<RectTransform> rootRectTransform; // where gained amounts rise from
    Ref<Image> rewardImage;
    Ref<RawImage> skinPreview;
    Ref<Text> amount;
    Ref<ComplexTextUi> header;
    // The leading colons are required: inside this class plain Button means the method above, not
    // the widget type.
    Ref<::Button> button;
    Ref<SceneObject> lockImage, fade, checkMark, activeEffect;
    std::vector<ProductPayout> _payouts;
    std::string _shownSkin; // empty: none
    Ref<DifficultyNeighbour> _difficultyNeighbour;
    Service<ViewPool> _viewPool{this};
    Service<SkinsCollections> _skinsCollections{this};
    // The last list names the private widget fields for reflection. The payouts, the shown skin,
    // its model and the services are run-time state and stay out of it. A new widget field has to
    // be added here to be visible to reflection.
    BOOST_DESCRIBE_CLASS(DailyRewardItemView, (View), (), (),
        (rootRectTransform, rewardImage, skinPreview, amount, header, button, lockImage, fade, checkMark, activeEffect))
};

// View and controller name each other in their base classes, so the controller has to be declared
// ahead of the view.
class DailyBonusPopupController;
namespace DailyBonusPopupEvents
{
    // Carries no day number, so the handler must find out by itself which day is meant, as
    // CurrentDay lets it.
    struct IDailyItemClick : IEvent<IDailyItemClick>
    {
    };
    struct ICloseButtonClick : IEvent<ICloseButtonClick>
    {
    };
}

class DailyBonusPopupView : public ViewUi<DailyBonusPopupController, DailyBonusPopupEvents::IDailyItemClick,
                                DailyBonusPopupEvents::ICloseButtonClick>
{
public:
    Task<> Initialize() override;
    const std::vector<Ref<DailyRewardItemView>>& DailyRewardsItemView() const { return dailyRewards; }
    void UpdateProgressBar(float value, int weeks);
    void ScaleFadeIn();

private:
    Ref<Graphic> fade;
    Ref<SceneObject> backRoot;
    std::vector<Ref<DailyRewardItemView>> dailyRewards; // seven
    Ref<Button> closeButton;
    Ref<Slider> progressBar; // of the whole calendar
    std::vector<Ref<SceneObject>> progressPoints; // one a week
    BOOST_DESCRIBE_CLASS(DailyBonusPopupView, (ScenarioView), (), (),
        (fade, backRoot, dailyRewards, closeButton, progressBar, progressPoints))
};

// `DailyBonusPopup`: this week's gifts.
class DailyBonusPopupController
    : public Extends<Controller<DailyBonusPopupView>, DailyBonusPopupEvents::IDailyItemClick,
          DailyBonusPopupEvents::ICloseButtonClick, IAvailableDailyReward, IResetDailyBonus>
{
public:
    // The services are kept as references, so they must outlive the controller.
    DailyBonusPopupController(DailyBonusPopupView& view, IWindowHandler& windowHandler,
        DailyBonusProvider& dailyBonusProvider, AddedEffectManager& addedEffectManager,
        AnalyticProvider& analyticProvider, EventAggregator& eventAggregator);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<DailyBonusPopupEvents::IDailyItemClick>) override;
    void OnEvent(EventTag<DailyBonusPopupEvents::ICloseButtonClick>) override { Close(); }
    // A calendar signal redraws the whole week instead of a single day. The result of ShowWeek is
    // dropped here, so a missing day goes unreported on this path.
    void OnEvent(EventTag<IAvailableDailyReward>) override { ShowWeek(); }
    void OnEvent(EventTag<IResetDailyBonus>) override { ShowWeek(); }

private:
    bool ShowWeek(); // false: the calendar lacks a day
    int CurrentDay();

    DailyBonusProvider& _dailyBonusProvider;
    AddedEffectManager& _addedEffectManager;
    AnalyticProvider& _analyticProvider;
    EventAggregator& _eventAggregator;
};

class MainMenuDailyBonusBar;
namespace MainMenuDailyBonusBarEvents
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class MainMenuDailyBonusBarView : public ViewUi<MainMenuDailyBonusBar, MainMenuDailyBonusBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    // Takes whole seconds and the availability together, so one call settles both the timer and
    // the button's look.
    void Show(int secondsLeft, bool isAvailable);
    ::Button& DailyButton() const { return *dailyButton; }

private:
    Ref<::Button> dailyButton;
    Ref<Text> timeToDailyReward;
    Ref<SceneObject> rootTimer;
    Ref<PulsatingButton> _pulse;
    BOOST_DESCRIBE_CLASS(
        MainMenuDailyBonusBarView, (ScenarioView), (), (), (dailyButton, timeToDailyReward, rootTimer, _pulse))
};

// The calendar's button: it jumps while a gift waits, and counts down to the next one.
class MainMenuDailyBonusBar
    : public Extends<Controller<MainMenuDailyBonusBarView>, MainMenuDailyBonusBarEvents::IBtnClick>
{
public:
    MainMenuDailyBonusBar(MainMenuDailyBonusBarView& view, IWindowHandler& windowHandler,
        DailyBonusProvider& dailyBonusProvider, NoInternetDisablerFactory& noInternetDisablerFactory);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<MainMenuDailyBonusBarEvents::IBtnClick>) override;

private:
    Task<> CountDown();
    DailyBonusProvider& _dailyBonusProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
};
