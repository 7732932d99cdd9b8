/*
 * Casts rays from the main camera in a routine that runs while the raycaster is enabled, and keeps
 * what it hits in FoundTarget. The tests given to Start decide what counts as a target, and
 * signals tell listeners of changes.
 */
#include "game/player/PlayerRaycaster.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/constants/Const.h"
#include "game/level/doors/DoorVertical.h"
#include "game/level/interaction/HighlightableObject.h"

PlayerRaycaster::PlayerRaycaster(const LayerMask& layerMask, AsyncProcessor& asyncProcessor)
    : _layerMask(layerMask)
    , _asyncProcessor(asyncProcessor)
    , _rayLength(Const::PlayerRaycastLength)
{
}

// Inject may have started the looking before this. Until the tests are here, IsTargetValid says no
// to everything.
void PlayerRaycaster::Start(Test targetValidation, Test targetReset)
{
    _targetValidation = std::move(targetValidation);
    _targetReset = std::move(targetReset);
}

void PlayerRaycaster::SetEnabled(bool isEnabled)
{
    // A repeated call starts no second routine and raises no second signal.
    if (isEnabled == _enabled)
        return;
    _enabled = isEnabled;
    if (_loop != nullptr)
        _asyncProcessor.StopRoutine(std::exchange(_loop, nullptr));
    if (_enabled)
        _loop = _asyncProcessor.StartRoutine(Look());
    else
        ResetFoundTarget();
    (_enabled ? Enabled : Disabled).Raise();
}

Routine PlayerRaycaster::Look()
{
    for (;;)
    {
        LookAhead();
        LookDown();
        // Where frames are long, fewer of them: a use pressed just after aiming counts there, too.
        const double length = std::max(FrameLoop::Current().GetClock().step, 1.0 / 60);
        // About ten frames' worth of time at 60 per second. A step of 1/60 gives 10 frames, 1/30
        // gives int(5.5) = 5, and half a second gives 0, raised to 1. Shorter steps count as 1/60,
        // so the wait never exceeds 10 frames.
        co_await Frames(std::max(1, int(_framesPerRaycast / 60.0 / length + 0.5)));
    }
}

void PlayerRaycaster::ResetFoundTarget()
{
    if (!FoundTarget)
    {
        FoundTarget = nullptr;
        return;
    }
    // Both fields are set before the signal, so a listener to OffTarget can still see in
    // PreviousTarget what was lost.
    PreviousTarget = std::exchange(FoundTarget, nullptr);
    OffTarget.Raise();
}

bool PlayerRaycaster::NeedResetTarget(SceneObject* target)
{
    // Asking also stores the answers, so a second call with nothing changed returns false. Both
    // exchanges must run: skipping one would leave an old value for the next look.
    const bool canGrab = _targetReset && _targetReset(target);
    const auto* highlightable = target == nullptr ? nullptr : target->Find<IHighlightableObject>();
    const bool isHighlightable = highlightable != nullptr && highlightable->IsHighlightEnabled();
    const bool hasGrabChanged = std::exchange(_canGravityGunGrabTarget, canGrab) != canGrab;
    return std::exchange(_isTargetHighlightable, isHighlightable) != isHighlightable || hasGrabChanged;
}

void PlayerRaycaster::LookAhead()
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr)
        return;
    const Transform& eye = camera->GetTransform();
    const RayHit hit = Physics::Raycast(eye.GetPosition(), eye.GetForward(), _rayLength, _layerMask.bits);
    if (!hit)
        return ResetFoundTarget();
    SceneObject& seen = hit.collider->GetObject();
    // A thing tagged Door that fails the test is a case of its own: with a DoorVertical it becomes
    // FoundTarget silently, without one the last target stays.
    if (IsTargetValid(&seen))
    {
        if (FoundTarget == &seen && !NeedResetTarget(&seen))
            return;
        // A changed state of the same target is told as a loss and a new find, so listeners to the
        // two signals need no third.
        ResetFoundTarget();
        FoundTarget = seen;
        (seen.tag == "HomeDoor" ? OnMyHomeDoor : OnTarget).Raise();
    }
    else if (seen.tag != "Door")
        ResetFoundTarget();
    else if (seen.Find<DoorVertical>() != nullptr)
        FoundTarget = seen; // nobody is told
}

void PlayerRaycaster::LookDown()
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr)
        return;
    const Transform& eye = camera->GetTransform();
    // Down is the camera's own, so the ray tilts with the look. The signal comes at each look that
    // hits the zone, not just on entering.
    const RayHit hit = Physics::Raycast(eye.GetPosition(), eye.GetUp() * -1, _rayLength, _layerMask.bits);
    if (hit && hit.collider->GetObject().tag == "HackedGameZone")
        HackedGameZoneHit.Raise();
}
