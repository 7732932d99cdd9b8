/*
 * Shows the camera game on the screen: its controls and timer, the tint and noise over the
 * picture, the reward bar and the tutorial pages. Each window is a view that sets widgets and
 * reports clicks, and a controller that ties it to the game. The controllers of the first two
 * listen to signals of CamerasMiniGameFacade and read its present state on opening; the buttons go
 * back to it as calls. The reward window reads the saved progress instead, and its closing leads
 * on to the skin box. A tutorial page calls back whoever opened it once it closes.
 */
#include "game/minigames/cameras/CamerasWindows.h"

#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/skins/SkinboxOpenController.h"

#include <fmt/format.h>

using namespace PoliceCamerasEvents;

REGISTER_COMPONENT(HudMiniGamePoliceCamerasView)
REGISTER_COMPONENT(HudMinigamePoliceVisorEffectView)
REGISTER_COMPONENT(PopupMinigameCamerasRewardView)
REGISTER_COMPONENT(MiniGamePoliceCamerasTutorialView)

Task<> HudMiniGamePoliceCamerasView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(prevCameraButton, [this] { Event1(BtnType::PrevCamera); });
    OnClick(nextCameraButton, [this] { Event1(BtnType::NextCamera); });
    OnClick(switchModeButton, [this] { Event1(BtnType::SwitchMode); });
    OnClick(shockButton, [this] { Event1(BtnType::Shock); });
    OnClick(closeButton, [this] { Event1(BtnType::Close); });
}

void HudMiniGamePoliceCamerasView::OnFrame()
{
    // The wheel turns through the cameras like the two buttons, up for the previous one. It counts
    // only while the next button can be reached, so not when something covers it.
    const float wheel = Input::GetWheel();
    if (wheel != 0 && Pointers::Current().IsReachable(nextCameraButton->GetObject()))
        Event1(wheel > 0 ? BtnType::PrevCamera : BtnType::NextCamera);
}

// None takes the overlay away and brings the recording sign back. Any end but a win, closing
// included, gets the same text.
void HudMiniGamePoliceCamerasView::SetGameOverOverlay(EndGameReason reason)
{
    const bool isOver = reason != EndGameReason::None;
    gameOverOverlay->SetActive(isOver);
    gameOverOverlay->FindInChildren<Text>(true)->SetTerm(
        reason == EndGameReason::Win ? "MINIGAME_WIN" : "CAMERAS_OVER");
    recGroup->SetActive(!isOver);
}

void HudMiniGamePoliceCamerasView::SetCameraMode(bool isShockMode) { shockButton->SetInteractable(isShockMode); }

void HudMiniGamePoliceCamerasView::SetGlyphsCollected(int current, int max)
{
    glyphsCollectedText->SetText(fmt::format("{}/{}", current, max));
}

void HudMiniGamePoliceCamerasView::SetReadyForShock(bool isReady)
{
    reticleFrame->SetColor(isReady ? reticleColorShock : reticleColorNormal);
    reticleIconShock->SetActive(isReady);
    reticleIconCross->SetActive(!isReady);
}

void HudMiniGamePoliceCamerasView::SetTimerValue(float seconds)
{
    // Cut down to whole seconds, as hours, minutes and seconds: 3725.9 shows as 01:02:05.
    const int whole = int(seconds);
    timerText->SetText(fmt::format("{:02}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60));
}

HudMiniGamePoliceCameras::HudMiniGamePoliceCameras(HudMiniGamePoliceCamerasView& view, ::IWindowHandler& windowHandler,
    CamerasMiniGameFacade& facade, SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _facade(facade)
    , _settingsHolder(settingsHolder)
{
}

void HudMiniGamePoliceCameras::Open(const std::any&)
{
    // Signals tell of changes only, so after listening the current values are set by hand below.
    // Anything new shown here needs both.
    Opening.Listen(_facade.Glyphs().OnGlyphsCollectedChanged,
        [this](int count) { ConcreteView.SetGlyphsCollected(count, _facade.Glyphs().Count()); });
    Opening.Listen(_facade.OnCameraModeChanged, [this](bool isShock) { ConcreteView.SetCameraMode(isShock); });
    Opening.Listen(_facade.OnTargetChanged, [this](bool isReady) { ConcreteView.SetReadyForShock(isReady); });
    Opening.Listen(_facade.OnResult, [this](EndGameReason reason) { ConcreteView.SetGameOverOverlay(reason); });
    Opening.Run(CountDown());
    ConcreteView.SetUiControlAlpha(_settingsHolder.ControlsUIOpacityClamped());
    ConcreteView.SetGameOverOverlay(EndGameReason::None);
    ConcreteView.SetCameraMode(_facade.IsModeShock());
    ConcreteView.SetReadyForShock(_facade.IsShockReady());
    ConcreteView.SetGlyphsCollected(_facade.Glyphs().Collected(), _facade.Glyphs().Count());
}

Task<> HudMiniGamePoliceCameras::CountDown()
{
    // Has no end of its own. It is run through Opening, like the listeners, and must not be
    // started outside it.
    while (true)
    {
        ConcreteView.SetTimerValue(_facade.TimeLeft());
        co_await NextFrame();
    }
}

void HudMiniGamePoliceCameras::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    // No check of the game's state here: the facade itself ignores a change of camera, a switch or
    // a shock that comes at the wrong time.
    switch (button)
    {
        case BtnType::PrevCamera:
            return _facade.PrevCamera();
        case BtnType::NextCamera:
            return _facade.NextCamera();
        case BtnType::SwitchMode:
            return _facade.SwitchCameraMode();
        case BtnType::Shock:
            return _facade.Shock();
        case BtnType::Close:
            return _facade.EndGame(EndGameReason::Close);
    }
}

void HudMinigamePoliceVisorEffectView::SetMode(bool isShockMode)
{
    overlay->SetColor(isShockMode ? shockModeColor : scanModeColor);
    scannerEffect->SetActive(!isShockMode);
}

void HudMinigamePoliceVisorEffectView::SetNoise(bool isOn, float fadeSeconds)
{
    // A fade still running would go on writing its alpha over the new one, so it is stopped first,
    // also when the change is immediate.
    _tween.Kill();
    const auto setAlpha = [this](float alpha) { noiseEffect->SetAlpha(alpha); };
    if (fadeSeconds == 0)
        return setAlpha(isOn ? noiseOpacity : 0);
    _tween = Tween::To(
        *noiseEffect, [this] { return noiseEffect->GetColor().a; }, setAlpha, isOn ? noiseOpacity : 0.0f, fadeSeconds);
}

HudMinigamePoliceVisorEffect::HudMinigamePoliceVisorEffect(
    HudMinigamePoliceVisorEffectView& view, ::IWindowHandler& windowHandler, CamerasMiniGameFacade& facade)
    : Extends(view, windowHandler)
    , _facade(facade)
{
}

void HudMinigamePoliceVisorEffect::Open(const std::any&)
{
    Opening.Listen(_facade.OnCameraModeChanged, this, &HudMinigamePoliceVisorEffect::OnCameraModeChanged);
    Opening.Listen(_facade.OnCameraIndexChanged, this, &HudMinigamePoliceVisorEffect::OnCameraIndexChanged);
    Opening.Listen(_facade.OnCameraStruck, this, &HudMinigamePoliceVisorEffect::OnCameraStruck);
    ConcreteView.SetMode(_facade.IsModeShock());
    // The camera looked through may already be stunned when the window opens, and its signals went
    // out before. So the noise is set at once, without a fade.
    ShowNoise(0);
}

// Each call makes the waits of earlier ones void by raising _noises, even if the camera is clear.
// Say noise 1 waits 4 seconds and one changes to another camera: the count is 2, and when the
// first wait is over it touches nothing.
void HudMinigamePoliceVisorEffect::ShowNoise(float fadeSeconds)
{
    const bool isStunned = _facade.StunLeft() > 0;
    ConcreteView.SetNoise(isStunned, fadeSeconds);
    ++_noises;
    if (isStunned)
        Opening.Run(EndNoise(_noises));
}

Task<> HudMinigamePoliceVisorEffect::EndNoise(int number)
{
    // Waits out the stun as it stands now, then fades the noise over one second if no later call
    // has replaced it.
    co_await Seconds(_facade.StunLeft());
    if (number == _noises)
        ConcreteView.SetNoise(false, 1);
}

Task<> PopupMinigameCamerasRewardView::Initialize()
{
    co_await ScenarioView::Initialize();
    for (const Ref<Button>& button : {buttonClose, buttonOk})
        button->clicked.Add(this,
            [this]
            {
                // Clicks are dropped while the bar is moving; the buttons work once the animation
                // is over.
                if (_tween.IsActive())
                    return;
                PlayButtonSound();
                Event1();
            });
}

void PopupMinigameCamerasRewardView::PopulateProgressTicks(int max, int step)
{
    // The exchange stores the new maximum while comparing the old one. The same maximum and step
    // keep the labels that are there.
    if (std::exchange(_progressMax, max) == max && _progressStep == step)
        return;
    // At least 1: with 0 the loop below would never get on, and PlayProgressAnimation divides by
    // it.
    _progressStep = std::max(step, 1);
    for (const Ref<Text>& old : std::exchange(_ticks, {}))
        if (old)
            old->GetObject().Destroy();
    const float width = progressTickContainer->GetRect().width;
    // One label for each step, placed in proportion: a maximum of 30 in steps of 10 on a width of
    // 300 puts 0, 10, 20 and 30 at 0, 100, 200 and 300.
    for (int value = 0; value <= max; value += _progressStep)
    {
        SceneObject& object = tickTemplate->Instantiate(GetScene(), &progressTickContainer->GetTransform());
        RectTransform::Of(object)->SetAnchoredPosition({width * float(value) / float(max), 0});
        Text& label = *object.Find<Text>();
        label.SetText(std::to_string(value));
        _ticks.emplace_back(label);
    }
}

void PopupMinigameCamerasRewardView::SetProgress(float value)
{
    // Below zero the bar stays empty, as the start of the animation can be negative. It relies on
    // the maximum that PopulateProgressTicks stored: 15 of 30 on a width of 300 gives 150.
    const float at = progressTickContainer->GetRect().width * std::max(value, 0.0f) / float(std::max(_progressMax, 1));
    progressBarFill->SetSize({at, progressBarFill->GetSize().y});
    progressBarMarker->SetAnchoredPosition({at, 0});
}

void PopupMinigameCamerasRewardView::PlayProgressAnimation(int from, int to)
{
    SetProgress(float(from));
    // Index of the label that this win arrives at; those before it are coloured right away. Going
    // to 20 in steps of 10 gives 2: labels 0 and 10 are coloured now, and 20 only after the bar
    // has got there.
    const auto reached = std::size_t(to / _progressStep);
    for (std::size_t i = 0; i < _ticks.size(); ++i)
        _ticks[i]->SetColor(i < reached ? colorReached : colorDefault);
    // One second of rest, one of filling, one of colouring the label reached, and then Event2.
    // Kept in _tween, which the buttons ask.
    Sequence sequence(*this);
    sequence.AppendInterval(1).Append(Tween::To(
        *this, [from] { return float(from); }, [this](float value) { SetProgress(value); }, float(to), 1));
    if (reached < _ticks.size())
        sequence.Append(Tween::To(
            *_ticks[reached], [this] { return colorDefault; },
            [label = _ticks[reached]](const Color& color) { label->SetColor(color); }, colorReached, 1));
    sequence.OnComplete([this] { Event2(); });
    _tween = sequence;
}

PopupMinigameCamerasReward::PopupMinigameCamerasReward(PopupMinigameCamerasRewardView& view,
    ::IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder,
    CamerasMinigamePersistentDataHolder& dataHolder, SkinboxOpenController* skinboxOpenController)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
    , _dataHolder(dataHolder)
    , _skinboxOpenController(skinboxOpenController)
{
    // Hears of every window that closes, so OnWindowClose has to sort out its own. This way it
    // doesn't matter how the popup was closed.
    windowHandler.CloseWindowEvent().Add(this, &PopupMinigameCamerasReward::OnWindowClose);
}

void PopupMinigameCamerasReward::Open(const std::any&)
{
    const CamerasMinigameConfig config = _configHolder.MiniGamesConfig().policeCameras;
    const PoliceCamerasPersistentData& data = _dataHolder.Data();
    const int mark = config.RewardMark(data.rewardsCollected);
    // Held at the mark, so that surplus glyphs don't push the bar over its end. With a mark of 30
    // and 10 a game, a saved 32 runs from 20 to 30.
    const int progress = std::min(data.glyphsProgress, mark);
    ConcreteView.PopulateProgressTicks(mark, config.glyphCount);
    ConcreteView.PlayProgressAnimation(progress - config.glyphCount, progress);
}

void PopupMinigameCamerasReward::OnEvent(EventTag<ICloseClick>) { WindowHandler.CloseWindow(Type()); }

void PopupMinigameCamerasReward::OnEvent(EventTag<IAnimationCompleted>)
{
    // With a box owed, the popup closes by itself and OnWindowClose goes on from there. Otherwise
    // it stays until it is closed by hand.
    if (_dataHolder.Data().isSkinboxPending && _skinboxOpenController != nullptr)
        WindowHandler.CloseWindow(Type());
}

// Whoever doesn't wait for the bar gets his box, too. The draw itself writes down what it gave: from then on it isn't
// owed any more.
void PopupMinigameCamerasReward::OnWindowClose(WindowType type)
{
    if (type != Type() || !_dataHolder.Data().isSkinboxPending || _skinboxOpenController == nullptr)
        return;
    // Cleared before the box opens, so that another close can't open a second one. Without a
    // controller the line isn't reached, and the box remains owed.
    _dataHolder.Data().isSkinboxPending = false;
    _skinboxOpenController->OpenSkinbox();
}

Task<> MiniGamePoliceCamerasTutorialView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(okButton, [this] { Event1(); });
}

MiniGamePoliceCamerasTutorialController::MiniGamePoliceCamerasTutorialController(
    MiniGamePoliceCamerasTutorialView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
{
}

void MiniGamePoliceCamerasTutorialController::Open(const std::any& openData)
{
    // The pointer form gives null for any other type instead of throwing. Whoever opens the page
    // must pass a std::function itself, as ShowTutorial does: a bare lambda would be stored under
    // its own type and never be called.
    const auto* closed = std::any_cast<std::function<void()>>(&openData);
    _closed = closed == nullptr ? std::function<void()>() : *closed;
    Opening.Pause(_timeManager);
}

void MiniGamePoliceCamerasTutorialController::OnEvent(EventTag<IOkClick>) { WindowHandler.CloseWindow(Type()); }

void MiniGamePoliceCamerasTutorialController::OnClose() // by the back key, too
{
    // Emptied before the call, so it runs once for each opening; the callback may go on to open
    // the next page.
    if (const auto closed = std::exchange(_closed, nullptr))
        closed();
}
