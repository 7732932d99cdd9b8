/*
 * Declares the main menu's bars as pairs of a view, which holds the scene's widgets and reports
 * presses, and a controller, which decides what they do. Each bar with buttons has its own event
 * type, so a press reaches the controller that handles that type. Where a bar shows changing data,
 * the controller reads the holder and the view just displays the result. The last pair, the
 * purchase blocker, has neither events nor widgets of its own.
 */
#pragma once

#include "game/services/SocialNetworks.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class DifficultyDataHolder;
class GameProgressCtrl;
class GlobalDataHolder;
class NoInternetDisabler;
class NoInternetDisablerFactory;
class PlayerDataHolder;
class QuillonTvDataHolder;
class RedNotifyDotController;
class SceneController;
class Text;
class WheelOfFortuneModel;
struct IApplesHolder;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// The bars that stay as long as the menu does.

class MainMenuTopBar;
namespace MainMenuTopBarEvents
{
    // Sent by the view as the event's payload. The numbers are local to this bar: Shop is 0 here
    // but 5 in the bottom bar.
    enum class BtnType
    {
        Shop = 0,
        Settings = 1,
        RateUs = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

// Exposes the rate button and its root because the controller passes both on when it opens.
class MainMenuTopBarView : public ViewUi<MainMenuTopBar, MainMenuTopBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void UpdateBalance(int balance);
    SceneObject& RateUsBtnRoot() const { return *_rateUsBtnRoot; }
    Button& RateUsBtm() const { return *_rateUsBtn; }

private:
    Ref<Text> _balanceText;
    Ref<Button> _balanceBtn, _settingsBtn, _rateUsBtn;
    // The object that is hidden as a whole when there is no store address.
    Ref<SceneObject> _rateUsBtnRoot;
    BOOST_DESCRIBE_CLASS(MainMenuTopBarView, (ScenarioView), (), (),
        (_balanceText, _balanceBtn, _settingsBtn, _rateUsBtn, _rateUsBtnRoot))
};

// The apples, the settings, and a word in the store.
class MainMenuTopBar : public Extends<Controller<MainMenuTopBarView>, MainMenuTopBarEvents::IBtnClick>
{
public:
    // The holders are kept as references and must outlive the bar.
    MainMenuTopBar(MainMenuTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder,
        AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<MainMenuTopBarEvents::IBtnClick>, MainMenuTopBarEvents::BtnType button) override;

private:
    // Takes no arguments, so it can serve both as the listener for a change in apples and as the
    // first drawing in Open.
    void ShowBalance();
    // Ignores a press that comes while the popup is still opening.
    void ToggleSettings();

    IApplesHolder& _applesHolder;
    AnalyticProvider& _analyticProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
};

class MainMenuCenterBar;
namespace MainMenuCenterBarEvents
{
    // Carries no payload, as the bar has a single button.
    struct IPlayBtnClick : IEvent<IPlayBtnClick>
    {
    };
}

// Filters presses itself, so the controller receives just the accepted ones and needs no timing of
// its own.
class MainMenuCenterBarView : public ViewUi<MainMenuCenterBar, MainMenuCenterBarEvents::IPlayBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _playBtn;
    // Empty until the first accepted press, which therefore passes without a wait.
    std::optional<double> _publishTime; // of the last accepted press: at most one a second
    BOOST_DESCRIBE_CLASS(MainMenuCenterBarView, (ScenarioView), (), (), (_playBtn))
};

// The way into the game. Remote configuration may lead a new player straight into the city.
class MainMenuCenterBar : public Extends<Controller<MainMenuCenterBarView>, MainMenuCenterBarEvents::IPlayBtnClick>
{
public:
    MainMenuCenterBar(MainMenuCenterBarView& view, IWindowHandler& windowHandler,
        GameScripts::Configs::IConfigHolder& configHolder, GameProgressCtrl& gameProgressCtrl,
        DifficultyDataHolder& difficultyDataHolder, AnalyticProvider& analyticProvider,
        PlayerDataHolder& playerDataHolder, GlobalDataHolder& globalDataHolder);
    void OnEvent(EventTag<MainMenuCenterBarEvents::IPlayBtnClick>) override;

private:
    // Expects the first-launch flag to have been cleared by the caller; it sets the difficulty and
    // then starts a new game.
    void StartAtOnce();

    GameScripts::Configs::IConfigHolder& _configHolder;
    GameProgressCtrl& _gameProgressCtrl;
    DifficultyDataHolder& _difficultyDataHolder;
    AnalyticProvider& _analyticProvider;
    PlayerDataHolder& _playerDataHolder;
    // Source of isFirstLaunch, which the play button reads and clears when the hot start is on.
    GlobalDataHolder& _globalDataHolder;
};

class MainMenuBottomBar;
namespace MainMenuBottomBarEvents
{
    enum class BtnType
    {
        Ads = 0,
        Facebook = 1,
        Instagram = 2,
        YouTube = 3,
        AchievementProgress = 4,
        Shop = 5,
        Skins = 6,
        QuillonTV = 7,
        Spins = 8,
        ChaptersPanel = 9
    };
    // One event type serves the whole bar; the BtnType in it tells the buttons apart.
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

// Gives out its buttons and dots by reference, since the controller decides when a dot shows and
// which buttons get a disabler.
class MainMenuBottomBarView : public ViewUi<MainMenuBottomBar, MainMenuBottomBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Button& QuillonTvButton() const { return *_quillonTvButton; }
    Button& WheelOfFortuneButton() const { return *_wheelOfFortuneButton; }
    Button& ShopButton() const { return *_gameShopButton; }
    RedNotifyDotController& RedNotifyDotQuillonTv() const { return *_redNotifyDotQuillonTv; }
    RedNotifyDotController& RedNotifyDotWheelOfFortune() const { return *_redNotifyDotWheelOfFortune; }

private:
    Ref<Button> _skinsButton, _gameShopButton, _wheelOfFortuneButton, _quillonTvButton;
    // The two dots are switched from two sides: on or off by the controller's refreshes, and off
    // by a press on the button they belong to.
    Ref<RedNotifyDotController> _redNotifyDotQuillonTv, _redNotifyDotWheelOfFortune;
    BOOST_DESCRIBE_CLASS(MainMenuBottomBarView, (ScenarioView), (), (),
        (_skinsButton, _gameShopButton, _wheelOfFortuneButton, _quillonTvButton, _redNotifyDotQuillonTv,
            _redNotifyDotWheelOfFortune))
};

// Skins, shop, television and wheel. A dot says that there is something to get.
class MainMenuBottomBar : public Extends<Controller<MainMenuBottomBarView>, MainMenuBottomBarEvents::IBtnClick>
{
public:
    MainMenuBottomBar(MainMenuBottomBarView& view, IWindowHandler& windowHandler,
        QuillonTvDataHolder& quillonTvDataHolder, WheelOfFortuneModel& wheelOfFortuneModel,
        AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<MainMenuBottomBarEvents::IBtnClick>, MainMenuBottomBarEvents::BtnType button) override;

private:
    // Listens to two events, settings and data, and sets the television's dot from the holder's
    // state.
    void OnQuillonTvDataChanged();
    // Listens to the start and the stop of the wheel's timer.
    void ShowWheelDot();

    QuillonTvDataHolder& _quillonTvDataHolder;
    WheelOfFortuneModel& _wheelOfFortuneModel;
    AnalyticProvider& _analyticProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
};

class RightBarMainMenu;
namespace RightBarMainMenuEvents
{
    // The network itself is the payload, so this bar needs no button enum of its own.
    struct IBtnClick : IEvent<IBtnClick, SocialNetworks>
    {
    };
}

class RightBarMainMenuView : public ViewUi<RightBarMainMenu, RightBarMainMenuEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    // Ties one button to one network and hides it if that network has no address. Initialize calls
    // it once for each of the four buttons; a second call for the same button would add another
    // handler.
    void Wire(const Ref<Button>& button, SocialNetworks network);
    Ref<Button> _facebookButton, _instagraButton, _youTubeButton, _discordButton;
    BOOST_DESCRIBE_CLASS(RightBarMainMenuView, (ScenarioView), (), (),
        (_facebookButton, _instagraButton, _youTubeButton, _discordButton))
};

// The game's pages in the web: those that there are.
class RightBarMainMenu : public Extends<Controller<RightBarMainMenuView>, RightBarMainMenuEvents::IBtnClick>
{
public:
    RightBarMainMenu(RightBarMainMenuView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void OnEvent(EventTag<RightBarMainMenuEvents::IBtnClick>, SocialNetworks network) override;

private:
    AnalyticProvider& _analyticProvider;
};

// Lies over everything while a purchase is under way.
class ShopScreenBlocker;
// Names no event type in its base, because there is nothing on it to press.
class ShopScreenBlockerView : public ViewUi<ShopScreenBlocker>
{
    BOOST_DESCRIBE_CLASS(ShopScreenBlockerView, (ScenarioView), (), (), ())
};
// Inherits its constructors and adds no behaviour: opening and closing the window is all that it
// needs.
class ShopScreenBlocker : public Extends<Controller<ShopScreenBlockerView>>
{
public:
    using Extends::Extends;
};
