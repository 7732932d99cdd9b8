/*
 * Shows the prize wheel's window and turns clicks into calls on the model. The view raises one
 * event with the button's value, the controller's OnEvent picks the model's method, and the
 * model's signals come back to refresh the timer, the buttons and the wheel's position. A spin is
 * settled before anything moves: the animation runs towards a sector that already stands in the
 * saved list of wins, and payment follows when the turn is done. Open needs the model's sectors,
 * otherwise it closes the window again.
 */
#include "game/menu/wheel/WheelOfFortune.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/ApplesHolder.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/NoInternetDisabler.h"
#include "game/ui/shell/feedback/UiTimerController.h"

REGISTER_COMPONENT(WheelOfFortuneView)

namespace
{
    // With eight sectors this is 45 degrees, so sector 3 lies under the pointer at 135.
    constexpr float sectorDegrees = 360.0f / WheelOfFortuneModel::CountFortuneSector;
    constexpr const char *wheelTheme = "event:/MainMenu/QuillonTV/QuillonTVTheme",
                         *menuTheme = "event:/Themes/MainMenu/MenuTheme";
}

Task<> WheelOfFortuneView::Initialize()
{
    OnClick(refreshButton, [this] { Event1(WheelOfFortuneBtn::Refresh); });
    OnClick(spinButton, [this] { Event1(WheelOfFortuneBtn::Spin); });
    OnClick(closeButton, [this] { Event1(WheelOfFortuneBtn::Close); });
    OnClick(speedUpButton, [this] { Event1(WheelOfFortuneBtn::SpeedUp); });
    OnClick(applesBtn, [this] { Event1(WheelOfFortuneBtn::Apple); });
    _refreshPriceText->SetText(std::to_string(WheelOfFortuneModel::RefreshPrice));
    Localisation::LanguageChanged().Add(this, &WheelOfFortuneView::UpdateLocalization);
    co_return;
}

void WheelOfFortuneView::AddFortuneSector(const std::vector<Ref<FortuneSector>>& sectors)
{
    for (std::size_t i = 0; i < sectors.size(); ++i)
    {
        sectors[i]->GetTransform().SetParent(fortuneSectorRoots.at(i).Get(), false);
        RectTransform::Of(sectors[i]->GetObject())->SetAnchoredPosition({});
    }
}

void WheelOfFortuneView::SetWheelPos(int sector)
{
    wheelInside->SetLocalEulerAngles({0, 0, sectorDegrees * float(sector)});
}

// Turns on from where the wheel stands, through the whole turns, to the sector's angle. From 90
// degrees to sector 3 with 5 turns the way is 135 + 1800 - 90 = 1845 degrees, and at 0.7 seconds a
// turn it takes 3.5 seconds.
Task<> WheelOfFortuneView::SpinWheel(int sector)
{
    const float start = wheelInside->GetLocalEulerAngles().z;
    const float way = sectorDegrees * float(sector) + 360.0f * float(_spinsCount) - start;
    Infrastructure().AudioSystem.PlaySound("event:/MainMenu/Spin/SpinButton");
    const auto last = std::make_shared<float>(0);
    const Tween turn = Tween::Make(
        *wheelInside, float(_spinsCount) * _secondsOfTurn, [] {},
        [this, start, way, last](float part)
        {
            const float before = std::exchange(*last, way * part);
            wheelInside->SetLocalEulerAngles({0, 0, start + *last});
            // Counts the borders between sectors, which lie halfway between two resting positions:
            // going from 20 to 25 degrees passes the one at 22.5, and the count changes from 0 to
            // 1. It measures the way from the start, so it matches the disc when the wheel began
            // at rest on a sector.
            const auto edges = [](float degrees) { return std::floor(degrees / sectorDegrees + 0.5f); };
            if (edges(before) != edges(*last)) // an edge has passed the pointer
                Kick(*last - before);
        });
    turn.SetEase(Ease::OutQuart).SetClock(TweenClock::Real);
    co_await turn.GetTask();
    // The tween ends after several turns; this sets the same position as a plain angle, 1935
    // becoming 135.
    SetWheelPos(sector);
}

// Flicks the pointer aside and lets it swing back. A larger step makes a shorter flick: 8 degrees
// give 0.08 / 8 = 0.01 seconds, while steps of a degree or less take the full 0.08.
void WheelOfFortuneView::Kick(float degreesPerStep)
{
    constexpr float angle = -20, slowest = 0.08f, back = 0.3f;
    // A new edge can come before the last swing has ended, and two tweens must not pull at one
    // pointer.
    Tween::Kill(*cursor);
    const auto turnTo = [this](float degrees, float seconds) {
        return Tween::Rotate(*cursor, {0, 0, degrees}, seconds, true).SetClock(TweenClock::Real);
    };
    turnTo(angle, slowest / std::max(std::fmod(degreesPerStep, 360.0f), 1.0f)).OnComplete([=] { turnTo(0, back); });
}

void WheelOfFortuneView::SetSpinState(bool isReady)
{
    spinButton->GetObject().SetActive(isReady);
    refreshButton->GetObject().SetActive(isReady);
    spinInText->GetObject().SetActive(!isReady);
    speedUpButton->GetObject().SetActive(!isReady);
}

// The seconds are kept so that a change of language can redraw the text without waiting for the
// next tick.
void WheelOfFortuneView::SetTimerVisual(int secondsLeft)
{
    _secondsLeft = secondsLeft;
    UpdateLocalization();
}

void WheelOfFortuneView::UpdateLocalization()
{
    constexpr int hours = WheelOfFortuneModel::SpeedUpSeconds / 3600;
    const auto time
        = [](int seconds) { return UiTimerController::Format(std::chrono::seconds(seconds), "hh\\:mm\\:ss"); };
    const std::string left = _secondsLeft >= WheelOfFortuneModel::TimerTimeSeconds ? "24:00:00" : time(_secondsLeft);
    spinInText->SetText(Localisation::Format(LocalizationTerms::WHEEL_SPIN(), {left}));
    _speedUpText->SetText(Localisation::Format(LocalizationTerms::WHEEL_SPIN_TIMER(), {hours}));
}

void WheelOfFortuneView::SetAppleCount(int count) { _applesCount->SetText(std::to_string(count)); }

// The speed-up button is not in this list: SetSpeedUp decides about it twice a second and would
// overrule a value set here.
void WheelOfFortuneView::SetButtonInteraction(bool isOn)
{
    for (const Ref<Button>& button : {closeButton, applesBtn, spinButton, refreshButton})
        button->SetInteractable(isOn);
}

void WheelOfFortuneView::SetSpeedUp(int secondsToWait, bool isOnline)
{
    speedUpButton->SetInteractable(isOnline && secondsToWait <= 0);
    _speedUpText->GetObject().SetActive(secondsToWait <= 0);
    _speedUpCountDownText->GetObject().SetActive(secondsToWait > 0);
    _speedUpCountDownText->SetText(UiTimerController::Format(std::chrono::seconds(secondsToWait), "mm\\:ss"));
}

WheelOfFortune::WheelOfFortune(WheelOfFortuneView& view, ::IWindowHandler& windowHandler,
    WheelOfFortuneModel& wheelOfFortuneModel, InternetCheckerController& internetChecker, IAudioSystem& audioSystem,
    IApplesHolder& applesHolder, AnalyticProvider& analyticProvider,
    NoInternetDisablerFactory& noInternetDisablerFactory)
    : Extends(view, windowHandler)
    , _wheelOfFortuneModel(wheelOfFortuneModel)
    , _internetChecker(internetChecker)
    , _audioSystem(audioSystem)
    , _applesHolder(applesHolder)
    , _analyticProvider(analyticProvider)
    , _noInternetDisablerFactory(noInternetDisablerFactory)
{
}

void WheelOfFortune::Open(const std::any& openData)
{
    // Without all eight sectors there is nothing to hang up or pay from. Leaving before the
    // listeners are set keeps the model's signals away from a window that is closing.
    if (!_wheelOfFortuneModel.IsInit())
        return WindowHandler.CloseWindow(Type());
    ConcreteView.AddFortuneSector(_wheelOfFortuneModel.FortuneSectors());
    _audioSystem.PlayMusic(wheelTheme);
    Opening.Listen(_applesHolder.OnApplesChange, this, &WheelOfFortune::UpdateApplesCount);
    Opening.Listen(_wheelOfFortuneModel.OnTimerValueChanged, this, &WheelOfFortune::OnTimerValueChanged);
    Opening.Listen(_wheelOfFortuneModel.OnTimerStarted, this, &WheelOfFortune::ShowState);
    Opening.Listen(_wheelOfFortuneModel.OnTimerStopped, this, &WheelOfFortune::ShowState);
    Opening.Listen(_wheelOfFortuneModel.OnRewardInitialized, this, &WheelOfFortune::OnRewardInitialized);
    Opening.Listen(_internetChecker.OnNoInternetTimeOutEvent, [this] { Close(); });
    _noInternetDisablerFactory.CreateFor(
        Opening, ConcreteView.SpeedUpButton().GetObject(), ConcreteView.SpeedUpButton(), 2.5f, false);
    ConcreteView.SetButtonInteraction(true);
    UpdateApplesCount();
    ShowState();
    Opening.Run(UpdateSpeedUp());
    // The pointer form of any_cast gives null for empty or other data instead of throwing. Wins
    // that are still unpaid start the show even without the flag.
    const auto* isGoingOn = std::any_cast<bool>(&openData);
    if ((isGoingOn != nullptr && *isGoingOn) || !_wheelOfFortuneModel.WinSectors().empty())
        Opening.Run(ShowWins());
}

// What still turns is paid at once; whoever leaves the game sees it turn at the next start.
void WheelOfFortune::OnClose()
{
    TellButton(_analyticProvider, Type(), ButtonId::Back);
    _audioSystem.PlayMusic(menuTheme);
    if (_wheelOfFortuneModel.IsInit() && !Application::Current()->IsQuitting())
        _wheelOfFortuneModel.GiveAll();
}

void WheelOfFortune::OnEvent(EventTag<WheelOfFortuneEvents::IWheelOfFortuneBtnClick>, WheelOfFortuneBtn button)
{
    switch (button)
    {
        case WheelOfFortuneBtn::Refresh:
            return _wheelOfFortuneModel.RefreshBundles();
        case WheelOfFortuneBtn::Spin:
            TellButton(_analyticProvider, Type(), ButtonId::Spin);
            _wheelOfFortuneModel.SaveSpinData();
            return Opening.Run(ShowWins());
        case WheelOfFortuneBtn::Close:
            return Close();
        case WheelOfFortuneBtn::SpeedUp:
            _wheelOfFortuneModel.RequestSpeedUp();
            return;
        case WheelOfFortuneBtn::Apple:
            return WindowHandler.OpenWindow(WindowType::Shop);
    }
}

// Turns and pays until the list of wins is empty. GiveReward removes the front entry, which ends
// the loop: a list of 0, 5, 3 gives three turns, to 0, to 5 and to 3. The buttons stay off
// meanwhile, so that a click on Spin can't start a second run.
Task<> WheelOfFortune::ShowWins()
{
    ConcreteView.SetButtonInteraction(false);
    while (!_wheelOfFortuneModel.WinSectors().empty())
    {
        co_await ConcreteView.SpinWheel(_wheelOfFortuneModel.WinSectors().front());
        co_await _wheelOfFortuneModel.GiveReward();
    }
    ConcreteView.SetButtonInteraction(true);
}

void WheelOfFortune::ShowState()
{
    ConcreteView.SetSpinState(_wheelOfFortuneModel.IsReadyToSpin());
    ConcreteView.SetTimerVisual(_wheelOfFortuneModel.SecondsLeft());
}

void WheelOfFortune::OnTimerValueChanged(int secondsLeft, float) { ConcreteView.SetTimerVisual(secondsLeft); }

void WheelOfFortune::OnRewardInitialized()
{
    ConcreteView.SetWheelPos(Random::Range(0, WheelOfFortuneModel::CountFortuneSector));
}

void WheelOfFortune::UpdateApplesCount() { ConcreteView.SetAppleCount(_applesHolder.GetGoldenApplesCount()); }

// Has no end of its own, so it is run through Opening and not awaited in Open. The wait is worked
// out anew every half second, and unpaid wins lock the button, since SetButtonInteraction leaves
// it alone.
Task<> WheelOfFortune::UpdateSpeedUp()
{
    while (true)
    {
        const bool isTurning = !_wheelOfFortuneModel.WinSectors().empty();
        ConcreteView.SetSpeedUp(
            _wheelOfFortuneModel.TimeToSpeedUpEnable(), _internetChecker.HasInternet() && !isTurning);
        co_await RealSeconds(0.5);
    }
}
