/*
 * Runs the timed effects as coroutines over a shared frozen flag, popup and screen blocker. Begin
 * sets these up and gives the run its own cancellation; the run then calls stop, waits its time,
 * and ends with release and cleaning up. A cancelled run leaves at its next check without calling
 * release. Blockers may open later than they are asked for, so a queue remembers which run each
 * belongs to.
 */
#include "game/player/effects/PlayerEffectsHelper.h"

#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/effects/ScreenEffects.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

PlayerEffectsHelper::PlayerEffectsHelper(
    PlayerStateHolder& playerStateHolder, IWindowHandler& windowHandler, IAudioSystem& audioSystem, Camera* camera)
    : _playerStateHolder(playerStateHolder)
    , _windowHandler(windowHandler)
    , _audioSystem(audioSystem)
    , _mainCamera(camera)
{
    _windowHandler.OpenWindowEvent().Add(this, &PlayerEffectsHelper::HandleWindowOpened);
}

template <class Effect>
Effect* PlayerEffectsHelper::FindEffect() const
{
    return _mainCamera ? _mainCamera->GetObject().Find<Effect>() : nullptr;
}

PlayerEffectsHelper::Running PlayerEffectsHelper::Begin(const std::string& message)
{
    _playerStateHolder.SetState(PlayerState::IsFrozen, true);
    _windowHandler.OpenWindow(WindowType::PopupText, message);
    // A new object for each run: one that still waits keeps its own and stays cancelled when the
    // next begins.
    _cancellation = std::make_shared<MyCancellation>();
    BlockScreen(_cancellation);
    return _cancellation;
}

Task<> PlayerEffectsHelper::BlockScreen(Running effect)
{
    _opening.push_back(effect);
    co_await _windowHandler.OpenWindowAndWait(WindowType::ScreenBlocker, ScreenBlockerOpenData());
    std::erase(_opening, effect); // refused
}

void PlayerEffectsHelper::HandleWindowOpened(WindowType type)
{
    if (type != WindowType::ScreenBlocker || _opening.empty())
        return;
    // Blockers are taken to open in the order in which they were asked for.
    const Running effect = _opening.front();
    _opening.pop_front();
    if (effect->IsCancel()) // it was over before its blocker came
        _windowHandler.CloseWindow(WindowType::ScreenBlocker);
}

Task<> PlayerEffectsHelper::Tremble(bool isStun, float duration, Step stop, Step release)
{
    const Running effect = Begin(isStun ? LocalizationTerms::SELF_STUNNED() : LocalizationTerms::SELF_SHOCKED());
    stop();
    for (float remaining = duration; remaining > 0.01f;)
    {
        // Counts up from 0 at three per second: half a second into a stun, at about 1.57, the view
        // is pitched by 5 degrees and turned by 10.6.
        const float angle = (duration - remaining) * 3;
        remaining -= float(FrameLoop::Current().GetClock().step);
        const Vector3 jitter = Random::InsideUnitSphere();
        if (auto* daze = FindEffect<DazeEffect>())
            daze->SetTimeLeft(remaining);
        if (_mainCamera)
            _mainCamera->GetTransform().SetLocalEulerAngles(
                isStun ? Vector3(5 * std::sin(angle), 15 * std::cos(angle * 0.5f), 0) : Vector3(jitter.x, jitter.y, 0));
        co_await NextFrame();
        // Looked at after the wait, because the run may be cancelled or the helper disposed during
        // it.
        if (effect->IsCancel() || _isDispose)
            co_return;
    }
    CancelEffects();
    release();
}

Task<> PlayerEffectsHelper::Freeze(float time, Step stop, Step release)
{
    const Running effect = Begin(LocalizationTerms::SELF_FROZEN());
    if (_mainCamera)
        _audioSystem.PlaySound3DAtTransform("event:/General/MechanicFreezeEffect", _mainCamera->GetTransform());
    if (auto* frost = FindEffect<FreezeEffect>())
        frost->StartFreezingEffect(time);
    stop();
    co_await Seconds(time);
    if (effect->IsCancel() || _isDispose)
        co_return;
    release();
    // Marks the run as over, so that a blocker which opens only now is closed at once by
    // HandleWindowOpened.
    effect->Cancel();
    _windowHandler.CloseWindow(WindowType::ScreenBlocker);
    _playerStateHolder.SetState(PlayerState::IsFrozen, false);
}

void PlayerEffectsHelper::CancelEffects()
{
    // Must be read before the cancelling below, which would make it false. A running effect's
    // blocker may still be opening, and IsOpen alone could miss it.
    const bool wasRunning = _cancellation != nullptr && !_cancellation->IsCancel();
    if (_cancellation != nullptr)
        _cancellation->Cancel();
    // After disposal the player's state, the windows and the camera are left alone.
    if (_isDispose)
        return;
    _playerStateHolder.SetState(PlayerState::IsFrozen, false);
    _playerStateHolder.SetState(PlayerState::IsThrowing, false);
    if (auto* frost = FindEffect<FreezeEffect>())
        frost->DisableFreezeEffect();
    if (auto* daze = FindEffect<DazeEffect>())
        daze->SetTimeLeft(0);
    if (wasRunning || _windowHandler.IsOpen(WindowType::ScreenBlocker))
        _windowHandler.CloseWindow(WindowType::ScreenBlocker);
    if (_mainCamera)
        _mainCamera->GetTransform().SetLocalRotation({});
}

void PlayerEffectsHelper::SpawnRidazizu()
{
    if (auto* effect = FindEffect<SpawnEffect>())
        effect->StartEffect();
}

void PlayerEffectsHelper::SpawnHackedEffect()
{
    if (auto* effect = FindEffect<HackedEffect>())
        effect->StartEffect();
}

void PlayerEffectsHelper::Dispose()
{
    if (_cancellation != nullptr)
        _cancellation->Cancel();
    _isDispose = true;
}
