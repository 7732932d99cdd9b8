/*
 * Moves a platform between an open and a closed position, with a sound for each leg. Entering the
 * trigger zone starts Open and leaving it starts Close, while pingPong also sets off by itself on
 * waking. MoveTo starts a leg and Arrive ends it, which in pingPong leads to the next after a
 * pause.
 */
#include "game/level/platforms/CustomMovingPlatform.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"

#include "game/level/props/PropSound.h"

REGISTER_COMPONENT(CustomMovingPlatform)

CustomMovingPlatform::CustomMovingPlatform()
    : _zone(this, [this](const SceneObject& object) { return &object == &GetObject(); })
{
}

void CustomMovingPlatform::OnWake()
{
    _soundPath = AudioEventExtensions::GetPath(_sound);
    if (_openInTriggerZone && _triggerZone)
    {
        _zone.AddTriggersOf(_triggerZone->GetObject());
        _zone.Entered.Add(this, &CustomMovingPlatform::Open);
        _zone.Left.Add(this, &CustomMovingPlatform::Close);
    }
    if (_movementMode == MovementMode::pingPong)
        MoveTo(_openPosition->GetLocalPosition(), MovementMode::pingPong);
}

void CustomMovingPlatform::Open(SceneObject&)
{
    Interrupt(true);
    MoveTo(_openPosition->GetLocalPosition(), _movementMode);
}

void CustomMovingPlatform::Close(SceneObject&)
{
    Interrupt(false);
    MoveTo(_clothedPosition->GetLocalPosition(), MovementMode::none);
}

void CustomMovingPlatform::Interrupt(bool isOpen)
{
    // _tween holds either a leg or the pause after it. Killing it keeps the old course from
    // starting another leg; MoveTo doesn't do this itself.
    _tween.Kill();
    PropSound::Stop(*_audioSystem, _soundPath, GetTransform());
    _isOpen = isOpen;
}

void CustomMovingPlatform::MoveTo(const Vector3& target, MovementMode mode)
{
    // This is the target of the leg after this one. Open sets _isOpen to true, so the closed
    // position is noted; Arrive flips it to false, and the leg back notes the open one.
    _currentTarget = (_isOpen ? _clothedPosition : _openPosition)->GetLocalPosition();
    _tween = Tween::LocalMove(GetTransform(), target, 0);
    // In the physics step, so that whoever stands on it stands still.
    _tween.SetSpeed(_speed)
        .SetEase(Ease::Linear)
        .SetClock(TweenClock::Fixed)
        .OnComplete([this, mode] { Arrive(mode); });
    PropSound::Play(*_audioSystem, _soundPath, GetTransform());
}

void CustomMovingPlatform::Arrive(MovementMode mode)
{
    _isOpen = !_isOpen;
    PropSound::Stop(*_audioSystem, _soundPath, GetTransform());
    // Close passes none, so the platform stays closed even if _movementMode is pingPong.
    if (mode == MovementMode::pingPong)
        _tween = Tween::Delay(*this, _delay, [this] { MoveTo(_currentTarget, _movementMode); });
}
