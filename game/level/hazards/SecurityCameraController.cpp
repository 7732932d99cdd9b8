/*
 * Runs a camera's detection, alarm and stun on a few shared flags. Enter starts Yellow, which
 * times how long the player stays; when the time is up, ActivateCamera starts Alarm, and that
 * starts MakeNoise to draw the Ridazizu. Detection and alarm both finish in SwitchToDefault. Hits
 * reach StunCamera, which darkens the camera and holds off new detections until Stun has run out,
 * while DisableCamera makes that state permanent.
 */
#include "game/level/hazards/SecurityCameraController.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerStateHolder.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(SecurityCameraController)

namespace
{
    constexpr const char* enemyId = "SecurityCamera";
    constexpr double alarmTime = 20; // seconds
    constexpr Color green{0, 1, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1}, red{1, 0, 0, 1};

    double Now() { return FrameLoop::Current().GetClock().time; }
}

SecurityCameraController::SecurityCameraController()
    : _guests(this,
        [](const SceneObject& object)
        { return EntityExtensions::IsPlayer(object) || EntityExtensions::IsEnemy(object); })
{
    // Enemies pass the filter as well, because Alarm ends when one of them is in the trigger.
    _guests.Entered.Add(this, &SecurityCameraController::Enter);
    _guests.Left.Add(this, &SecurityCameraController::Leave);
}

void SecurityCameraController::OnStart()
{
    if (_signalRenderer)
        _signalMaterial = _signalRenderer->GetMaterial();
    ShowElectricEffect(false);
    SetBeamColor(green);
    // A camera stunned or disabled before its start stays dark.
    ShowSignal(!_isStun);
}

void SecurityCameraController::OnEnable()
{
    _timeManager->OnGamePause.Add(this, &SecurityCameraController::PauseSound);
    _timeManager->OnGameResume.Add(this, &SecurityCameraController::ResumeSound);
}

void SecurityCameraController::OnDisable()
{
    _timeManager->OnGamePause.Remove(this, &SecurityCameraController::PauseSound);
    _timeManager->OnGameResume.Remove(this, &SecurityCameraController::ResumeSound);
    // Stopping the routines skips their own endings, so SwitchToDefault must then reset the beam,
    // the sound and the alarm flag.
    StopRoutines();
    SwitchToDefault();
}

void SecurityCameraController::Enter(SceneObject& guest)
{
    if (!EntityExtensions::IsPlayer(guest) || _isStun || _isActivated
        || _difficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Ghost)
        return;
    _startTime = Now();
    _onTarget = true;
    // After a quick step out and in, the old Yellow may still be waiting for its next frame and
    // would run on beside the new one.
    StopRoutine(_yellow);
    _yellow = StartRoutine(Yellow());
}

void SecurityCameraController::Leave(SceneObject& guest)
{
    // Only the flag falls here; Yellow notices it on its next frame and does the resetting.
    if (EntityExtensions::IsPlayer(guest))
        _onTarget = false;
}

bool SecurityCameraController::IsEnemyInTrigger() const
{
    const std::vector<SceneObject*> guests = _guests.Get();
    return std::any_of(
        guests.begin(), guests.end(), [](const SceneObject* each) { return EntityExtensions::IsEnemy(*each); });
}

Routine SecurityCameraController::Yellow()
{
    _analyticProvider->GetEvent<IChasePlayerDesignAe>().Publish(
        SubEventId::MainGame, _sceneController->RunningLevelName(), enemyId);
    SetBeamColor(yellow);
    PlaySound("event:/GeneralCity/CameraYellow");
    while (
        _onTarget && Now() < _startTime + _difficultyDataHolder->GetCurrentDifficultySettings().cameraDetectPlayerTime)
    {
        // While he is away the start moves along, so the full time counts from his return. With a
        // limit of 3 seconds, entering at 10 gives an alarm at 13, but being away until 12 delays
        // it to 15.
        if (_playerStateHolder->IsAway())
            _startTime = Now();
        co_await NextFrame();
    }
    // Leaving wins over the clock: if both happen in the same frame, there is no alarm.
    if (!_onTarget)
    {
        SwitchToDefault();
        co_return;
    }
    _analyticProvider->GetEvent<ICaughtEnemyDesignAe>().Publish(
        SubEventId::MainGame, _sceneController->RunningLevelName(), enemyId);
    // Has to stay last, since ActivateCamera stops this very routine.
    ActivateCamera();
}

void SecurityCameraController::ActivateCamera()
{
    StopRoutine(_yellow); // it would switch the alarm off again
    StopRoutine(_alarm);
    // The position is read once, so the noise keeps its place even if the point moves during the
    // alarm.
    _alarm = StartRoutine(Alarm((_noisePoint ? *_noisePoint : GetTransform()).GetPosition()));
}

Routine SecurityCameraController::Alarm(Vector3 position)
{
    _isActivated = true;
    SetBeamColor(red);
    // Must come before MakeNoise, whose loop lasts only while _sound plays and takes its rhythm
    // from the clip's length.
    PlaySound("event:/GeneralCity/CameraRed");
    StopRoutine(_noise);
    _noise = StartRoutine(MakeNoise(position));
    const double end = Now() + alarmTime;
    // With an enemy already in the trigger, the alarm ends without waiting a frame.
    while (!IsEnemyInTrigger() && Now() < end)
        co_await NextFrame();
    SwitchToDefault();
}

Routine SecurityCameraController::MakeNoise(Vector3 position)
{
    // Calls again after each clip length: a 5 second clip that keeps playing calls at 0, 5, 10 and
    // 15 seconds of the alarm. The Ridazizu is looked up each time, as there may be none yet.
    while (_sound != nullptr && _sound->IsPlaying())
    {
        if (Ridazizu* ridazizu = _levelSpawner ? _levelSpawner->Ridazizu() : nullptr)
            ridazizu->StartWalkToNoise(position, NoiseSource::DetectPlayer);
        co_await Seconds(_sound->GetClipLength());
    }
}

void SecurityCameraController::SwitchToDefault()
{
    SetBeamColor(green);
    StopSound();
    _isActivated = false;
    StopRoutine(_noise);
}

void SecurityCameraController::StunCamera(StunType stunType)
{
    // A hit during a stun neither lengthens nor restarts it.
    if (_isStun || _isDisabledForever)
        return;
    const DifficultySettings& settings = _difficultyDataHolder->GetCurrentDifficultySettings();
    const auto play = [this](const char* path) { _audioSystem->PlaySound3DAtTransform(path, GetTransform()); };
    int seconds = 0;
    switch (stunType)
    {
        case StunType::Hit:
            seconds = settings.mechanismStunnedDuration;
            play("event:/General/MechanicHitEffect");
            play("event:/General/MechanicElectroEffect");
            break;
        case StunType::Shocked:
            seconds = settings.mechanismShockedDuration;
            play("event:/General/MechanicElectroEffect");
            break;
        case StunType::Freeze:
            seconds = settings.mechanismFreezeDuration;
            play("event:/General/MechanicFreezeEffect");
            break;
        default:
            // Thrown before any state has changed, so an unknown type leaves the camera as it was.
            throw std::out_of_range("stunType");
    }
    if (stunType != StunType::Freeze)
        ShowElectricEffect(true);
    else if (_bodyMeshRendrer)
        _frozenLook.PutOn(*_bodyMeshRendrer);
    _windowHandler->OpenWindow(
        WindowType::PopupText, Localisation::Format(LocalizationTerms::CAMERA_DISABLED_SEC(), {seconds}));
    // Makes a running Yellow give up. An alarm that has already begun isn't touched and runs its
    // course.
    _onTarget = false;
    Stun(float(seconds));
}

Task<> SecurityCameraController::Stun(float seconds)
{
    _isStun = true;
    ShowSignal(false);
    co_await Seconds(seconds);
    // Both effects are cleared whichever was shown; TakeOff does nothing if no ice was put on.
    _frozenLook.TakeOff();
    ShowElectricEffect(false);
    // DisableCamera may have been called during the wait, and then the lamp must stay dark and
    // _isStun set.
    if (_isDisabledForever)
        co_return;
    ShowSignal(true);
    _isStun = false;
}

void SecurityCameraController::HandleBulletHit(BulletAttribute attributes)
{
    // A bullet with both attributes freezes; one with neither has no effect on the camera.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze))
        StunCamera(StunType::Freeze);
    else if (BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        StunCamera(StunType::Shocked);
}

void SecurityCameraController::DisableCamera()
{
    // _isStun is set too, since Enter and OnStart look only at that flag.
    _isStun = _isDisabledForever = true;
    _onTarget = false;
    // Only an alarm has to be ended here; a running Yellow sees that _onTarget has fallen and
    // resets itself.
    if (_isActivated)
    {
        StopRoutine(_alarm);
        SwitchToDefault();
    }
    ShowElectricEffect(false);
    ShowSignal(false);
}

void SecurityCameraController::SetBeamColor(const Color& color)
{
    for (const Ref<Renderer>& each : _beamRenderers)
        if (each)
            for (const std::shared_ptr<Material>& material : each->GetMaterials())
                material->SetColor(color);
}

void SecurityCameraController::ShowSignal(bool isOn)
{
    // Static, so the name is looked up once for all cameras.
    static const int speed = Material::PropertyId("_Speed");
    for (const Ref<Renderer>& each : _beamRenderers)
        if (each)
            each->GetObject().SetActive(isOn);
    if (_signalMaterial == nullptr)
        return;
    _signalMaterial->SetColor(isOn ? _activeColor : _unactiveColor);
    _signalMaterial->SetFloat(speed, isOn ? 1 : 0);
}

void SecurityCameraController::ShowElectricEffect(bool isShown)
{
    if (_electrickShockedEffect)
        _electrickShockedEffect->SetActive(isShown);
}

void SecurityCameraController::PlaySound(const std::string& path)
{
    // One sound at a time: the alarm's replaces that of the detection, and _sound refers to the
    // one that pausing must reach.
    StopSound();
    _sound = _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void SecurityCameraController::StopSound()
{
    // The pointer is emptied as well, so a later pause or resume finds nothing to act on.
    if (_sound != nullptr)
        std::exchange(_sound, nullptr)->Stop();
}

void SecurityCameraController::PauseSound()
{
    if (_sound != nullptr)
        _sound->Pause();
}

void SecurityCameraController::ResumeSound()
{
    if (_sound != nullptr)
        _sound->UnPause();
}
