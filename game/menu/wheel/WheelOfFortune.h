/*
 * Declares the prize wheel's window in two halves: a view that holds the scene's controls and a
 * controller that talks to the model. The view takes nothing but constants from the model; its
 * clicks travel as one event type with a button value, and the controller calls the view's setters
 * in return. Turning the wheel is a task, so the controller can wait for the disc to stop before
 * it has the win paid.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class FortuneSector;
class InternetCheckerController;
class NoInternetDisablerFactory;
class Text;
class WheelOfFortune;
class WheelOfFortuneModel;
struct IApplesHolder;
struct IAudioSystem;

enum class WheelOfFortuneBtn
{
    Refresh = 0,
    Spin = 1,
    Close = 2,
    SpeedUp = 3,
    Apple = 4
};
namespace WheelOfFortuneEvents
{
    struct IWheelOfFortuneBtnClick : IEvent<IWheelOfFortuneBtnClick, WheelOfFortuneBtn>
    {
    };
}

class WheelOfFortuneView : public ViewUi<WheelOfFortune, WheelOfFortuneEvents::IWheelOfFortuneBtnClick>
{
public:
    Task<> Initialize() override;
    void AddFortuneSector(const std::vector<Ref<FortuneSector>>& sectors);
    void SetWheelPos(int sector); // at once
    Task<> SpinWheel(int sector); // done when the sector lies under the pointer
    void SetSpinState(bool isReady); // to spin, or to wait
    void SetTimerVisual(int secondsLeft);
    void SetAppleCount(int count);
    void SetButtonInteraction(bool isOn);
    // isOnline can lock the button for another reason too: the controller also passes false while
    // wins are unpaid.
    void SetSpeedUp(int secondsToWait, bool isOnline);
    Button& SpeedUpButton() const { return *speedUpButton; }

private:
    void UpdateLocalization();
    void Kick(float degreesPerStep);

    Ref<SceneObject> wheelInside, cursor;
    std::vector<Ref<SceneObject>> fortuneSectorRoots; // number i lies under the pointer at 45° times i
    Ref<Button> closeButton, refreshButton, spinButton, speedUpButton, applesBtn;
    Ref<Text> spinInText, _applesCount, _speedUpText, _speedUpCountDownText, _refreshPriceText;
    // Together with the seconds for a turn this fixes a spin's length: 5 times 0.7 is 3.5 seconds,
    // whichever sector is drawn.
    int _spinsCount = 5; // whole turns
    float _secondsOfTurn = 0.7f;
    int _secondsLeft = 0;
    // _secondsLeft is not described here: it is running state that SetTimerVisual overwrites, not
    // a setting.
    BOOST_DESCRIBE_CLASS(WheelOfFortuneView, (ScenarioView), (), (),
        (wheelInside, cursor, fortuneSectorRoots, closeButton, refreshButton, spinButton, speedUpButton, applesBtn,
            spinInText, _applesCount, _speedUpText, _speedUpCountDownText, _refreshPriceText, _spinsCount,
            _secondsOfTurn))
};

// The wheel's window. Opened with true it goes on with what was won and not paid.
class WheelOfFortune : public Extends<Controller<WheelOfFortuneView>, WheelOfFortuneEvents::IWheelOfFortuneBtnClick>
{
public:
    WheelOfFortune(WheelOfFortuneView& view, IWindowHandler& windowHandler, WheelOfFortuneModel& wheelOfFortuneModel,
        InternetCheckerController& internetChecker, IAudioSystem& audioSystem, IApplesHolder& applesHolder,
        AnalyticProvider& analyticProvider, NoInternetDisablerFactory& noInternetDisablerFactory);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<WheelOfFortuneEvents::IWheelOfFortuneBtnClick>, WheelOfFortuneBtn button) override;

private:
    Task<> ShowWins();
    void OnTimerValueChanged(int secondsLeft, float part);
    void ShowState();
    void OnRewardInitialized();
    void UpdateApplesCount();
    Task<> UpdateSpeedUp();

    // Held by reference: the model and the services must outlive the controller.
    WheelOfFortuneModel& _wheelOfFortuneModel;
    InternetCheckerController& _internetChecker;
    IAudioSystem& _audioSystem;
    IApplesHolder& _applesHolder;
    AnalyticProvider& _analyticProvider;
    NoInternetDisablerFactory& _noInternetDisablerFactory;
};
