/*
 * Turns levers and lets them decide which way a tunnel runs. TunnelLeverInteractableFlow passes
 * the state "Interacted" on to its lever, and a lever that accepts the pull raises OnInteracted.
 * TunnelLeversHandler listens to them: all ordinary levers together give Forward, the reversed
 * lever alone gives Reversed, and each side resets the other. Apply then switches the scene
 * objects, the material and the path handler, while OnFrame keeps the material moving.
 */
#include "game/levels/zovu/TunnelLevers.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(Lever)
REGISTER_COMPONENT(TunnelLeverInteractableFlow)
REGISTER_COMPONENT(TunnelLeversHandler)

void Lever::OnStart()
{
    // Only x changes later, tracked in _currentAngle; y and z are written back from this start
    // value.
    _startRotation = GetTransform().GetEulerAngles();
    _currentAngle = _startRotation.x;
}

void Lever::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

Task<> Lever::Pull()
{
    // A lever already pulled just jolts, without raising OnInteracted, unless it may be used
    // twice.
    if (_isInteracted && !_canInteractTwice)
    {
        co_await TryRotateLever();
        co_return;
    }
    // Set before the turn because RotateLever takes its direction from it, and before the signal
    // because HandleLever checks it on each lever.
    _isInteracted = true;
    co_await RotateLever();
    OnInteracted.Raise();
}

void Lever::ResetLeverRotation()
{
    // The exchange clears the flag and tells whether it was set, so a lever that was not pulled
    // stays still. No signal is raised, so the two handlers do not set each other off.
    if (std::exchange(_isInteracted, false))
        RotateLever();
}

Task<> Lever::RotateLever()
{
    // Waits for a running turn, as two at once would both write the rotation.
    co_await Until([this] { return !_isRotating; });
    Play("event:/Interactable/LeverArm", "event:/Interactable/BigLeverArm");
    Turn(_isInteracted ? _rotateXAngle : -_rotateXAngle, _timeToInteractLever);
}

Task<> Lever::TryRotateLever()
{
    co_await Until([this] { return !_isRotating; });
    Play("event:/GeneralCity/Sewerage/TryToOpenSmallLever", "event:/GeneralCity/Sewerage/TryToOpenBigLever");
    // With _rotateXAngle at 60, a lever at 60 goes to 45 and back to 60, each way in half the
    // usual time.
    co_await Turn(-0.25f * _rotateXAngle, _timeToInteractLever / 2);
    co_await Turn(0.25f * _rotateXAngle, _timeToInteractLever / 2);
}

Task<> Lever::Turn(float angle, float seconds)
{
    _isRotating = true;
    const float from = _currentAngle;
    // Holds the target from the first moment, while the tween works from the saved start: from 0
    // by 60, a part of 0.5 gives 30.
    _currentAngle += angle;
    const Tween turn = Tween::Make(
        *this, seconds, [] {},
        [this, from, angle](float part) {
            GetTransform().SetEulerAngles({from + part * angle, _startRotation.y, _startRotation.z});
        });
    co_await turn.GetTask();
    _isRotating = false;
}

void Lever::Play(const char* small, const char* big) const
{
    _audioSystem->PlaySound3DAtTransform(_type == LeverType::SmallLever ? small : big, GetTransform());
}

void TunnelLeverInteractableFlow::OnWake()
{
    _interactableFlow->OnStateChange.Add(this, &TunnelLeverInteractableFlow::HandleStateChange);
}

void TunnelLeverInteractableFlow::HandleStateChange()
{
    if (_interactableFlow->State() == "Interacted")
        _lever->Interact();
}

void TunnelLeversHandler::OnStart()
{
    for (const Ref<Lever>& each : _levers)
        each->OnInteracted.Add(this, &TunnelLeversHandler::HandleLever);
    _reversedLever->OnInteracted.Add(this, &TunnelLeversHandler::HandleReversedLever);
    // Until a lever decides, the direction comes from the material's name: 1 if it contains
    // "FirstTunnel", otherwise -1.
    if (_material != nullptr)
        _material->SetFloat("_SpeedDir", _material->name.find("FirstTunnel") != std::string::npos ? 1.f : -1.f);
}

void TunnelLeversHandler::HandleLever()
{
    // With three levers, the first two pulls change nothing in the tunnel.
    if (!std::all_of(_levers.begin(), _levers.end(), [](const Ref<Lever>& each) { return each->IsInteracted(); }))
        return;
    _reversedLever->ResetLeverRotation();
    Apply(TunnelDirection::Forward);
}

void TunnelLeversHandler::HandleReversedLever()
{
    for (const Ref<Lever>& each : _levers)
        each->ResetLeverRotation();
    Apply(TunnelDirection::Reversed);
}

void TunnelLeversHandler::Apply(TunnelDirection direction)
{
    // With isShownThen false, an entry marked Forward is hidden in Forward and shown in Reversed;
    // with true it is the other way round. Blockers use the first, particles the second.
    const auto show = [&](const std::vector<TunnelObjectDirection>& list, bool isShownThen)
    {
        for (const TunnelObjectDirection& entry : list)
            for (const Ref<SceneObject>& each : entry.Objects)
                if (each)
                    each->SetActive((entry.Direction == direction) == isShownThen);
    };
    show(_blockers, false);
    show(_particleParents, true);
    if (_material != nullptr)
        _material->SetFloat("_SpeedDir", direction == TunnelDirection::Reversed ? -1.f : 1.f);
    _tunnelPathHandler->SetDirection(direction);
}

void TunnelLeversHandler::OnFrame()
{
    _timer += float(FrameLoop::Current().GetClock().step);
    // Subtracting instead of setting to zero keeps the remainder: 10.02 becomes 0.02.
    if (_timer > 10)
        _timer -= 10;
    if (_material == nullptr)
        return;
    _material->SetFloat("_CTime", _timer);
    constexpr float flow = 1; // repeats a second: whole ones when the clock begins anew
    // At 2.25 with a _SpeedDir of -1, the offset is -2.25.
    _material->SetOffset({0, flow * _timer * _material->GetFloat("_SpeedDir")});
}
