/*
 * Moves the basement's decoration: cupboards that open and shut, a turning model of the sun and
 * its planets, and things that look at the player. A door's signal reaches CupboardView, which
 * tells the controller and flips its own state, while the controller shuts the other cupboards.
 * PlayerLookAtZone starts a looking routine in its active components when the player enters and
 * stops them when he leaves. The cupboards bind their signals in OnEnable and take them off in
 * OnDisable, where references may already be empty.
 */
#include "game/levels/earth/basement/BasementProps.h"

#include "engine/render/Camera.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/doors/DoorHelper.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(CupboardView)
REGISTER_COMPONENT(CupboardController)
REGISTER_COMPONENT(BasementSolarSystem)
REGISTER_COMPONENT(PlayerLookAt)
REGISTER_COMPONENT(PlayerLookAtZone)

void CupboardView::OnEnable()
{
    for (const Ref<DoorHelper>& each : _doorsHelper)
        each->OnInteracted.Add(this, &CupboardView::Interact);
}

void CupboardView::OnDisable()
{
    for (const Ref<DoorHelper>& each : _doorsHelper)
        if (each)
            each->OnInteracted.Remove(this, &CupboardView::Interact);
}

void CupboardView::Interact()
{
    // Raised before the state flips, on closing as well as on opening. The controller leaves the
    // sender alone, so the flip below still sees the old state.
    OnInteracted.Raise(*this);
    Show(!_isOpen);
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/Door/DoorOpen", GetTransform());
}

void CupboardView::Close() { Show(false); }

void CupboardView::Show(bool isOpen)
{
    _isOpen = isOpen;
    _anim->Blend(isOpen ? "openCupBoard" : "closeCupBoard");
}

void CupboardController::OnEnable()
{
    for (const Ref<CupboardView>& each : _cupboardViews)
        each->OnInteracted.Add(this, &CupboardController::CloseOtherCupboards);
}

void CupboardController::OnDisable()
{
    for (const Ref<CupboardView>& each : _cupboardViews)
        if (each)
            each->OnInteracted.Remove(this, &CupboardController::CloseOtherCupboards);
}

void CupboardController::CloseOtherCupboards(CupboardView& opened)
{
    for (const Ref<CupboardView>& each : _cupboardViews)
        if (each && each != &opened && each->IsOpen())
            each->Close();
}

void BasementSolarSystem::OnStart()
{
    _audioSystem->PlaySound3DAtTransform("event:/GeneralCity/SecretRoom/SolarSystemFlying", GetTransform());
}

void BasementSolarSystem::OnFrame()
{
    if (!_sun)
        return;
    const float step = float(FrameLoop::Current().GetClock().step);
    _sun->SetRotation(Quaternion::AngleAxis(_sunSpeed * step, {0, 1, 0}) * _sun->GetRotation());
    // The planets circle about the sun's own up axis, so a tilted sun tilts their orbits too.
    const Vector3 middle = _sun->GetPosition(), axis = _sun->GetRotation() * Vector3{0, 1, 0};
    const std::pair<const Ref<Transform>&, float> planets[]
        = {{_mercury, _mercurySpeed}, {_venus, _venusSpeed}, {_earth, _earthSpeed}, {_zovu, _zovuSpeed},
            {_jupiter, _jupiterSpeed}, {_saturn, _saturnSpeed}, {_uranus, _uranusSpeed}, {_neptune, _neptuneSpeed}};
    for (const auto& [planet, speed] : planets)
        if (planet)
        {
            // At 30 degrees a second and a step of 0.02 seconds this is a turn of 0.6 degrees. The
            // same turn moves the planet and rotates it, so it keeps one side towards the sun.
            const Quaternion turn = Quaternion::AngleAxis(speed * step, axis);
            planet->SetPosition(middle + turn * (planet->GetPosition() - middle));
            planet->SetRotation(turn * planet->GetRotation());
        }
}

void PlayerLookAt::StartLooking(Ref<Transform> target)
{
    // Two routines at once would turn the same objects towards different targets.
    StopLooking();
    _lookCor = StartRoutine(Look(target));
}

void PlayerLookAt::StopLooking() { StopRoutine(std::exchange(_lookCor, nullptr)); }

Routine PlayerLookAt::Look(Ref<Transform> target)
{
    // Ends by itself when the target is gone, since the reference is tested again after each wait.
    for (; target; co_await EndOfFrame())
        for (const Ref<Transform>& each : lookingObjects)
            if (each)
                each->SetRotation(Quaternion::LookRotation(target->GetPosition() - each->GetPosition()));
}

PlayerLookAtZone::PlayerLookAtZone()
    : _guests(this, &EntityExtensions::IsPlayer)
{
    _guests.Entered.Add(this, &PlayerLookAtZone::StartLooking);
    _guests.Left.Add(this, &PlayerLookAtZone::StopLooking);
}

void PlayerLookAtZone::StartLooking(SceneObject&)
{
    const Ref<Camera>& eyes = _playerControllerNew->playerControllerSettings.playerViewCamera;
    for (const Ref<PlayerLookAt>& each : components)
        if (each && each->GetObject().IsActive() && eyes)
            each->StartLooking(eyes->GetTransform());
}

void PlayerLookAtZone::StopLooking(SceneObject&)
{
    for (const Ref<PlayerLookAt>& each : components)
        if (each)
            each->StopLooking();
}
