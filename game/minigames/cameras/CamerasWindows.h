/*
 * Windows of the camera mini-game, built in pairs: a view that holds references to the controls
 * and images, and a controller that decides what they show. Input travels from view to controller
 * as the events of PoliceCamerasEvents, and the way back is a plain call on the view. The HUD and
 * the visor effect both work on the mini-game facade, while the reward popup draws on configs and
 * saved data, and the tutorial page on the time manager. Controllers keep plain references to what
 * they were built with, so those objects must outlive them.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/ui/framework/Controller.h"

class CamerasMiniGameFacade;
class CamerasMinigamePersistentDataHolder;
class HudMiniGamePoliceCameras;
class HudMinigamePoliceVisorEffect;
class MiniGamePoliceCamerasTutorialController;
class PopupMinigameCamerasReward;
class SettingsHolder;
class SkinboxOpenController;
class Template;
class TimeManager;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

namespace PoliceCamerasEvents
{
    // Sent along with IBtnClick, so that one event and one handler serve all five buttons of the
    // HUD. A new button needs a value here and a case where the controller handles the click.
    enum class BtnType
    {
        PrevCamera = 0,
        NextCamera = 1,
        SwitchMode = 2,
        Shock = 3,
        Close = 4
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
    // Carries no value: whoever needs the progress that was reached must take it from the data,
    // not from the event.
    struct IAnimationCompleted : IEvent<IAnimationCompleted>
    {
    };
    struct IOkClick : IEvent<IOkClick>
    {
    };
}

class HudMiniGamePoliceCamerasView : public ViewUi<HudMiniGamePoliceCameras, PoliceCamerasEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void OnFrame() override; // the wheel changes the camera
    void SetGameOverOverlay(EndGameReason reason); // none: it goes on
    void SetCameraMode(bool isShockMode);
    void SetGlyphsCollected(int current, int max);
    void SetReadyForShock(bool isReady);
    void SetTimerValue(float seconds);
    // Sets the alpha at once and starts no tween; a gradual fade takes a call for each step.
    void SetUiControlAlpha(float alpha) { controlCanvasGroup->SetAlpha(alpha); }

private:
    Ref<CanvasGroup> controlCanvasGroup;
    Ref<Text> timerText, glyphsCollectedText;
    Ref<Button> prevCameraButton, nextCameraButton, switchModeButton, shockButton, closeButton;
    Ref<Image> reticleFrame;
    Ref<SceneObject> reticleIconCross, reticleIconShock, gameOverOverlay, recGroup;
    Color reticleColorNormal, reticleColorShock;
    // The macro names the members one by one. A renamed field has to be renamed here too or the
    // build breaks, and a new one stays unknown to reflection until it is added.
    BOOST_DESCRIBE_CLASS(HudMiniGamePoliceCamerasView, (ScenarioView), (), (),
        (controlCanvasGroup, timerText, glyphsCollectedText, prevCameraButton, nextCameraButton, switchModeButton,
            shockButton, closeButton, reticleFrame, reticleIconCross, reticleIconShock, gameOverOverlay, recGroup,
            reticleColorNormal, reticleColorShock))
};

class HudMiniGamePoliceCameras
    : public Extends<Controller<HudMiniGamePoliceCamerasView>, PoliceCamerasEvents::IBtnClick>
{
public:
    HudMiniGamePoliceCameras(HudMiniGamePoliceCamerasView& view, IWindowHandler& windowHandler,
        CamerasMiniGameFacade& facade, SettingsHolder& settingsHolder);
    void Open(const std::any&) override;
    void OnEvent(EventTag<PoliceCamerasEvents::IBtnClick>, PoliceCamerasEvents::BtnType button) override;

private:
    // A task and not a plain function, so it can wait between its steps while frames go on.
    Task<> CountDown();

    CamerasMiniGameFacade& _facade;
    SettingsHolder& _settingsHolder;
};

// Colour of the mode, and the noise of a camera that was struck out.
class HudMinigamePoliceVisorEffectView : public ViewUi<HudMinigamePoliceVisorEffect>
{
public:
    void SetMode(bool isShockMode);
    void SetNoise(bool isOn, float fadeSeconds);
    // A tween left running would go on writing to a view that has already been put away.
    void OnPush() override { _tween.Kill(); }

private:
    Ref<Image> overlay, noiseEffect;
    Ref<SceneObject> scannerEffect;
    Color shockModeColor, scanModeColor;
    float noiseOpacity = 0.8f;
    // Kept as a member so that OnPush can reach a fade which an earlier call has begun. It is
    // run-time state and therefore not in the described list.
    Tween _tween;
    BOOST_DESCRIBE_CLASS(HudMinigamePoliceVisorEffectView, (ScenarioView), (), (),
        (overlay, noiseEffect, scannerEffect, shockModeColor, scanModeColor, noiseOpacity))
};

class HudMinigamePoliceVisorEffect : public Extends<Controller<HudMinigamePoliceVisorEffectView>>
{
public:
    HudMinigamePoliceVisorEffect(
        HudMinigamePoliceVisorEffectView& view, IWindowHandler& windowHandler, CamerasMiniGameFacade& facade);
    void Open(const std::any&) override;

private:
    // Hands the mode straight on and stores nothing, so the facade stays the one place that knows
    // it.
    void OnCameraModeChanged(bool isShockMode) { ConcreteView.SetMode(isShockMode); }
    // A struck camera gets its noise with a fade of 1 second; a mere change of camera passes 0,
    // which leaves no time for a fade.
    void OnCameraStruck() { ShowNoise(1); }
    void OnCameraIndexChanged() { ShowNoise(0); }
    void ShowNoise(float fadeSeconds);
    Task<> EndNoise(int number);

    CamerasMiniGameFacade& _facade;
    int _noises = 0;
};

// Raises two events: the click that closes the popup and the end of the progress animation. The
// second lets the controller wait for the bar without knowing how long its tween takes.
class PopupMinigameCamerasRewardView : public ViewUi<PopupMinigameCamerasReward, PoliceCamerasEvents::ICloseClick,
                                           PoliceCamerasEvents::IAnimationCompleted>
{
public:
    Task<> Initialize() override;
    void PopulateProgressTicks(int max, int step);
    void PlayProgressAnimation(int from, int to);
    // Stops a bar that is still moving when the window goes away, so the tween cannot touch it
    // afterwards.
    void OnPush() override { _tween.Kill(); }

private:
    void SetProgress(float value);

    Ref<Button> buttonClose, buttonOk;
    Ref<RectTransform> progressTickContainer, progressBarFill, progressBarMarker;
    std::shared_ptr<Template> tickTemplate; // a number below the bar
    Color colorDefault, colorReached;
    // Run-time state like the fields after it: none of them is in the described list, in contrast
    // to the template and the colours.
    std::vector<Ref<Text>> _ticks;
    int _progressMax = 0, _progressStep = 1;
    Tween _tween;
    BOOST_DESCRIBE_CLASS(PopupMinigameCamerasRewardView, (ScenarioView), (), (),
        (buttonClose, buttonOk, progressTickContainer, progressBarFill, progressBarMarker, tickTemplate, colorDefault,
            colorReached))
};

// How far the player is towards his next skin box; at the mark it opens.
class PopupMinigameCamerasReward : public Extends<Controller<PopupMinigameCamerasRewardView>,
                                       PoliceCamerasEvents::ICloseClick, PoliceCamerasEvents::IAnimationCompleted>
{
public:
    // The box controller comes as a pointer because it may be null; the other dependencies are
    // references and must exist.
    PopupMinigameCamerasReward(PopupMinigameCamerasRewardView& view, IWindowHandler& windowHandler,
        GameScripts::Configs::IConfigHolder& configHolder, CamerasMinigamePersistentDataHolder& dataHolder,
        SkinboxOpenController* skinboxOpenController);
    void Open(const std::any&) override;
    void OnEvent(EventTag<PoliceCamerasEvents::ICloseClick>) override;
    void OnEvent(EventTag<PoliceCamerasEvents::IAnimationCompleted>) override;

private:
    void OnWindowClose(WindowType type);

    GameScripts::Configs::IConfigHolder& _configHolder;
    CamerasMinigamePersistentDataHolder& _dataHolder;
    SkinboxOpenController* _skinboxOpenController; // none: boxes stay owed
};

class MiniGamePoliceCamerasTutorialView
    : public ViewUi<MiniGamePoliceCamerasTutorialController, PoliceCamerasEvents::IOkClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> okButton;
    BOOST_DESCRIBE_CLASS(MiniGamePoliceCamerasTutorialView, (ScenarioView), (), (), (okButton))
};

// One page of the explanation. Opens with what to do once it was read.
class MiniGamePoliceCamerasTutorialController
    : public Extends<Controller<MiniGamePoliceCamerasTutorialView>, PoliceCamerasEvents::IOkClick>
{
public:
    MiniGamePoliceCamerasTutorialController(
        MiniGamePoliceCamerasTutorialView& view, IWindowHandler& windowHandler, TimeManager& timeManager);
    // std::any gives its content back only under the exact type it was stored with. A bare lambda
    // is not a std::function<void()>, so a caller should wrap the callback in that type before
    // passing it.
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<PoliceCamerasEvents::IOkClick>) override;

private:
    TimeManager& _timeManager;
    // Empty until it is set. Calling an empty std::function throws std::bad_function_call, so it
    // has to be tested first.
    std::function<void()> _closed;
};
