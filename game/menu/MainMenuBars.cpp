/*
 * Turns presses on the main menu's bars into windows, web pages or the start of a game. In
 * Initialize a view ties its buttons to one event, and its controller acts on that event in
 * OnEvent. The top and bottom bars also listen to data holders from Open on, and draw once by hand
 * there, so they show the current state before the first change is reported. Buttons for web pages
 * without an address are hidden when the view is initialized.
 */
#include "game/menu/MainMenuBars.h"

#include "engine/platform/Desktop.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/menu/tv/QuillonTvDataHolder.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/widgets/SimpleWidgets.h"

REGISTER_COMPONENT(MainMenuTopBarView)
REGISTER_COMPONENT(MainMenuCenterBarView)
REGISTER_COMPONENT(MainMenuBottomBarView)
REGISTER_COMPONENT(RightBarMainMenuView)
REGISTER_COMPONENT(ShopScreenBlockerView)

Task<> MainMenuTopBarView::Initialize()
{
    using MainMenuTopBarEvents::BtnType;
    OnClick(_balanceBtn, [this] { Event1(BtnType::Shop); });
    OnClick(_settingsBtn, [this] { Event1(BtnType::Settings); });
    OnClick(_rateUsBtn, [this] { Event1(BtnType::RateUs); });
    // Hides the whole root, not just the button, when there is no store address.
    _rateUsBtnRoot->SetActive(!Const::Urls(SocialNetworks::Store).empty());
    co_return;
}

void MainMenuTopBarView::UpdateBalance(int balance) { _balanceText->SetText(std::to_string(balance)); }

MainMenuTopBar::MainMenuTopBar(MainMenuTopBarView& view, ::IWindowHandler& windowHandler, IApplesHolder& applesHolder,
    AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory)
    : Extends(view, windowHandler)
    , _applesHolder(applesHolder)
    , _analyticProvider(analyticProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
{
}

void MainMenuTopBar::Open(const std::any&)
{
    // The root and the button go in separately, since they are separate objects in this bar.
    _noInternetDisablerFactory.CreateFor(Opening, ConcreteView.RateUsBtnRoot(), ConcreteView.RateUsBtm(), 1.5f);
    Opening.Listen(_applesHolder.OnApplesChange, this, &MainMenuTopBar::ShowBalance);
    // The listener reacts to changes, so the balance at opening has to be drawn here.
    ShowBalance();
}

void MainMenuTopBar::ShowBalance() { ConcreteView.UpdateBalance(_applesHolder.GetGoldenApplesCount()); }

void MainMenuTopBar::OnEvent(EventTag<MainMenuTopBarEvents::IBtnClick>, MainMenuTopBarEvents::BtnType button)
{
    switch (button)
    {
        case MainMenuTopBarEvents::BtnType::Shop:
            WindowHandler.OpenWindow(WindowType::Shop);
            return TellButton(_analyticProvider, Type(), ButtonId::ApplesBalance);
        case MainMenuTopBarEvents::BtnType::Settings:
            return ToggleSettings();
        case MainMenuTopBarEvents::BtnType::RateUs:
            // Shares its button id with the web page buttons of the right bar; the value "Store"
            // tells the two apart.
            _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
                Type(), ButtonId::Sosial, std::vector<std::string>{"Store"});
            return WindowHandler.OpenWindow(WindowType::RateUs);
    }
}

// One button opens and closes the popup. Pressed while the popup is open, it closes it; pressed
// while it is still opening, it does nothing; otherwise it opens it. Only the last case is
// reported to analytics.
void MainMenuTopBar::ToggleSettings()
{
    if (WindowHandler.IsOpen(WindowType::SettingsPopup))
        return WindowHandler.CloseWindow(WindowType::SettingsPopup);
    // IsOpen has already been ruled out, so what is left here is a popup on its way to opening,
    // which must not be opened a second time.
    if (WindowHandler.IsOpenOrOpening(WindowType::SettingsPopup))
        return;
    _analyticProvider.GetEvent<IHudIconDesignAe>().Publish(IconId::Settings, SubEventId::MainMenu);
    WindowHandler.OpenWindow(WindowType::SettingsPopup);
}

Task<> MainMenuCenterBarView::Initialize()
{
    _playBtn->clicked.Add(this,
        [this]
        {
            // A press accepted at 10.0 blocks one at 10.6, since 0.6 < 1. The blocked press does
            // not move _publishTime, so a press at 11.0 goes through: the wait counts from the
            // last accepted press, and fast tapping cannot prolong it.
            const double now = FrameLoop::Current().GetClock().time;
            if (_publishTime.has_value() && now - *_publishTime < 1)
                return;
            _publishTime = now;
            // Comes after the time check, so a dropped press makes no sound either.
            PlayButtonSound();
            Event1();
        });
    co_return;
}

MainMenuCenterBar::MainMenuCenterBar(MainMenuCenterBarView& view, ::IWindowHandler& windowHandler,
    GameScripts::Configs::IConfigHolder& configHolder, GameProgressCtrl& gameProgressCtrl,
    DifficultyDataHolder& difficultyDataHolder, AnalyticProvider& analyticProvider, PlayerDataHolder& playerDataHolder,
    GlobalDataHolder& globalDataHolder)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
    , _gameProgressCtrl(gameProgressCtrl)
    , _difficultyDataHolder(difficultyDataHolder)
    , _analyticProvider(analyticProvider)
    , _playerDataHolder(playerDataHolder)
    , _globalDataHolder(globalDataHolder)
{
}

void MainMenuCenterBar::OnEvent(EventTag<MainMenuCenterBarEvents::IPlayBtnClick>)
{
    TellButton(_analyticProvider, Type(), ButtonId::Play);
    // The order of the two tests matters: isFirstLaunch is cleared only if tutorialHotStart is on.
    // With it off, the flag keeps its value and the difficulty window opens. With it on, the first
    // press starts the game at once, and later ones find the flag false and open the window.
    if (_configHolder.AbConfig().tutorialHotStart && std::exchange(_globalDataHolder.Data().isFirstLaunch, false))
        StartAtOnce();
    else
        WindowHandler.OpenWindow(WindowType::Difficulty);
}

// Skips the difficulty window, so it has to settle the difficulty itself. The mode goes to the
// difficulty holder and its name to the player data, both before StartNewGame, so that the new
// game finds them in place.
void MainMenuCenterBar::StartAtOnce()
{
    PlayerData& player = _playerDataHolder.Data();
    const DifficultyMode mode = DifficultyDataHolder::ModeToOffer(player);
    const std::string name = DifficultyDataHolder::NameOf(mode);
    // Reports the loading window together with the name of the difficulty that was picked for the
    // player.
    _analyticProvider.GetEvent<IOpenWindowWithValueDesignAe>().Publish(WindowType::LoadingWindow, name);
    _difficultyDataHolder.SetDifficultyLevel(mode);
    player.currentDifficulty = name;
    _gameProgressCtrl.StartNewGame();
}

Task<> MainMenuBottomBarView::Initialize()
{
    using MainMenuBottomBarEvents::BtnType;
    OnClick(_skinsButton, [this] { Event1(BtnType::Skins); });
    OnClick(_gameShopButton, [this] { Event1(BtnType::Shop); });
    OnClick(_quillonTvButton, [this] { Event1(BtnType::QuillonTV); });
    OnClick(_wheelOfFortuneButton, [this] { Event1(BtnType::Spins); });
    co_return;
}

MainMenuBottomBar::MainMenuBottomBar(MainMenuBottomBarView& view, ::IWindowHandler& windowHandler,
    QuillonTvDataHolder& quillonTvDataHolder, WheelOfFortuneModel& wheelOfFortuneModel,
    AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory)
    : Extends(view, windowHandler)
    , _quillonTvDataHolder(quillonTvDataHolder)
    , _wheelOfFortuneModel(wheelOfFortuneModel)
    , _analyticProvider(analyticProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
{
}

void MainMenuBottomBar::Open(const std::any&)
{
    // These three buttons get a disabler; the skins button is left out and keeps working as it is.
    for (Button* button :
        {&ConcreteView.QuillonTvButton(), &ConcreteView.WheelOfFortuneButton(), &ConcreteView.ShopButton()})
        _noInternetDisablerFactory.CreateFor(Opening, button->GetObject(), *button, 2.5f);
    // Both events lead to the same refresh, because the dot is computed anew from the holder and
    // needs nothing from the event.
    Opening.Listen(_quillonTvDataHolder.QuillonTvSettingsChanged, this, &MainMenuBottomBar::OnQuillonTvDataChanged);
    Opening.Listen(_quillonTvDataHolder.QuillonTvDataChanged, this, &MainMenuBottomBar::OnQuillonTvDataChanged);
    Opening.Listen(_wheelOfFortuneModel.OnTimerStarted, this, &MainMenuBottomBar::ShowWheelDot);
    Opening.Listen(_wheelOfFortuneModel.OnTimerStopped, this, &MainMenuBottomBar::ShowWheelDot);
    OnQuillonTvDataChanged();
    ShowWheelDot();
}

void MainMenuBottomBar::OnQuillonTvDataChanged()
{
    // The dot is on as long as the maximum of rewards has not been reached.
    ConcreteView.RedNotifyDotQuillonTv().SetEnable(!_quillonTvDataHolder.IsMaxAmountRewards());
}

// Runs when the wheel's timer starts and when it stops, and asks the model each time, so the dot
// follows IsReadyToSpin rather than the kind of event.
void MainMenuBottomBar::ShowWheelDot()
{
    ConcreteView.RedNotifyDotWheelOfFortune().SetEnable(_wheelOfFortuneModel.IsReadyToSpin());
}

void MainMenuBottomBar::OnEvent(EventTag<MainMenuBottomBarEvents::IBtnClick>, MainMenuBottomBarEvents::BtnType button)
{
    using MainMenuBottomBarEvents::BtnType;
    if (button == BtnType::Skins)
        WindowHandler.OpenWindow(WindowType::SkinSelectorTopBar);
    else if (button == BtnType::Shop)
        WindowHandler.OpenWindow(WindowType::Shop);
    else if (button == BtnType::QuillonTV)
    {
        // The dot goes out with the press, whether or not a reward is then taken. The next data
        // change computes it anew, so it can come back.
        ConcreteView.RedNotifyDotQuillonTv().Disable();
        WindowHandler.OpenWindow(WindowType::QuillonTV);
    }
    else if (button == BtnType::Spins)
    {
        // As with the television, the press puts the dot out until the timer's next start or stop.
        ConcreteView.RedNotifyDotWheelOfFortune().Disable();
        TellButton(_analyticProvider, Type(), ButtonId::Spin);
        WindowHandler.OpenWindow(WindowType::WheelOfFortune);
    }
}

Task<> RightBarMainMenuView::Initialize()
{
    Wire(_facebookButton, SocialNetworks::FaceBook);
    Wire(_instagraButton, SocialNetworks::Instagram);
    Wire(_youTubeButton, SocialNetworks::YouTube);
    Wire(_discordButton, SocialNetworks::Discord);
    co_return;
}

void RightBarMainMenuView::Wire(const Ref<Button>& button, SocialNetworks network)
{
    // The network is copied into the handler, so the reference to the button and the arguments
    // need not outlive this call.
    OnClick(button, [this, network] { Event1(network); });
    // This also shields the press handler: a network with an empty address has no visible button,
    // so Links::Open is not reached from it.
    button->GetObject().SetActive(!Const::Urls(network).empty());
}

RightBarMainMenu::RightBarMainMenu(
    RightBarMainMenuView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void RightBarMainMenu::OnEvent(EventTag<RightBarMainMenuEvents::IBtnClick>, SocialNetworks network)
{
    // Published before the link is opened, with the network's name as text for the value.
    _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
        Type(), ButtonId::Sosial, std::vector<std::string>{Records::EnumToText(network)});
    Links::Open(Const::Urls(network));
}
