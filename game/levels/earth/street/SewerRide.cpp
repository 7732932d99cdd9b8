/*
 * Carries the player through a sewer tunnel, switches the lifts of a manhole shaft, and makes him
 * duck in low passages. A ride begins when he touches an entry trigger: its direction sets the
 * starting distance, his own control is stopped, and each frame moves him along the path. _rider
 * marks the ride, so it is set at the start and cleared last. At the path's end, or when the
 * handler is disabled, he gets his control back; if he is caught, only the ride ends.
 */
#include "game/levels/earth/street/SewerRide.h"

#include "engine/animation/BezierPath.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/levels/earth/spaceport/SmallProps.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/movement/PlayerMovement.h"

REGISTER_COMPONENT(TunnelPathHandler)
REGISTER_COMPONENT(ManholeElevatorHandler)
REGISTER_COMPONENT(SitTrigger)

void TunnelPathHandler::OnStart()
{
    for (const EnterTriggers& each : _pathEnterPoints)
        each.Trigger->OnCurrentTriggerEnterHandler.Add(this, &TunnelPathHandler::TriggerEntered);
}

void TunnelPathHandler::SetDirection(TunnelDirection direction)
{
    _isReverse = direction == TunnelDirection::Reversed;
    // The distance is measured from the first point in both directions: on a path of 40 metres a
    // reversed ride starts at 40 and counts down to 0.
    _distance = _isReverse ? _path->GetPath().GetLength() : 0;
}

void TunnelPathHandler::TriggerEntered(CollisionProvider& trigger, Collider& collider)
{
    if (IsInside() || !EntityExtensions::IsPlayer(collider.GetObject())
        || _playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    // Only triggers from this list are subscribed in OnStart, so an entry is found. If a trigger
    // is listed twice, the first entry decides.
    const auto entry = std::find_if(_pathEnterPoints.begin(), _pathEnterPoints.end(),
        [&](const EnterTriggers& each) { return each.Trigger == &trigger; });
    SetDirection(entry->Direction);
    PrepareRide();
}

void TunnelPathHandler::PrepareRide()
{
    _rider = *_playerController;
    SceneObject& camera = *_rider->playerControllerSettings.mainCameraContainer;
    const Vector3 look = camera.GetEulerAngles();
    // Only the pitch is levelled, so that a look up or down doesn't add to the tilt of the path.
    camera.SetEulerAngles({0, look.y, look.z});
    _rider->StopPlayer();
}

void TunnelPathHandler::OnFrame()
{
    if (!IsInside())
        return;
    if (_playerStateHolder->HasState(PlayerState::IsCaught)) // he belongs to his hunter now
        return EndRide();
    const VertexPath& path = _path->GetPath();
    _distance += (_isReverse ? -1 : 1) * _speed * float(FrameLoop::Current().GetClock().step);
    Quaternion rotation = path.GetRotationAtDistance(_distance, _endOfPathInstruction);
    // The path's rotation looks towards its last point; a reversed rider is turned half round to
    // face where he is going.
    if (_isReverse)
        rotation = rotation * Quaternion::AngleAxis(180, {0, 1, 0});
    _rider->SetPositionAndRotation(path.GetPointAtDistance(_distance, _endOfPathInstruction), rotation);
    // Started again whenever it has run out, so the sound lasts as long as the ride.
    if (_audio == nullptr || !_audio->IsPlaying())
        _audio = _audioSystem->PlaySound("event:/GeneralCity/Sewerage/TunnelFlow");
    if (_isReverse ? _distance <= 0 : _distance >= path.GetLength())
        GiveBackPlayer();
}

// He goes on looking where the tunnel led him, upright.
void TunnelPathHandler::GiveBackPlayer()
{
    // Read before the body is set upright below, which would lose the pitch. A look of (20, 90, 5)
    // gives the camera 20 of pitch and the body 90 of yaw; the roll of 5 is dropped.
    const Vector3 look = _rider->GetTransform().GetEulerAngles();
    _rider->UnStopPlayer();
    _rider->playerControllerSettings.mainCameraContainer->SetLocalEulerAngles({look.x, 0, 0});
    _rider->SetPositionAndRotation(_rider->GetTransform().GetPosition(), Quaternion::Euler({0, look.y, 0}));
    EndRide();
}

void TunnelPathHandler::EndRide()
{
    _rider = {};
    if (_audio != nullptr)
        _audio->Stop();
}

void TunnelPathHandler::OnDisable()
{
    if (IsInside())
        GiveBackPlayer();
    EndRide(); // the player may have gone before
}

void ManholeElevatorHandler::OnStart()
{
    _downTrigger->OnTriggerEnterHandler.Add(this, &ManholeElevatorHandler::HandleDown);
    _upTrigger->OnTriggerEnterHandler.Add(this, &ManholeElevatorHandler::HandleUp);
}

void ManholeElevatorHandler::SetPower(bool isUp)
{
    // The lifts must stand in the scene as running upwards, to match the flag's first value: until
    // someone has entered from above, the lower trigger changes nothing.
    if (_isUpDirection == isUp)
        return;
    _lift->ChangePowerState(isUp);
    _sideLift->ChangePowerState(isUp);
    _isUpDirection = isUp;
}

SitTrigger::SitTrigger()
    : _player(this, &EntityExtensions::IsPlayer)
{
    // Entered and Left come from the same filter, so other objects in the passage neither make him
    // duck nor let him stand up.
    _player.Entered.Add(this, [this](SceneObject&) { _sit->SetLow(true); });
    _player.Left.Add(this, [this](SceneObject&) { _sit->SetLow(false); });
}
