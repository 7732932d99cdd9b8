/*
 * Turns the ship's contacts into their consequences. Contacts and triggers arrive through the
 * holder's signals: an obstacle shakes the camera and does damage, an ice trap takes the controls
 * away until the stun ends or is cancelled. Stuns share one cancellation, so a reborn ship can
 * shed them together. Apart from that, a component handles the sparks and the scratching sound at
 * walls, and keeps the sound in step with the game's pause.
 */
#include "game/levels/space/ship/SpaceShipCollision.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipCamera.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/PopupText.h"

REGISTER_COMPONENT(SpaceShipCollisionParticle)

SpaceShipCollision::SpaceShipCollision(GameScripts::Configs::IConfigHolder& configHolder, IWindowHandler& windowHandler,
    PlayerSpaceShipCameraViewController& camera, PlayerSpaceshipHolder& playerSpaceshipHolder,
    PlayerSpaceShipInput& input, PlayerSpaceShipFacade& facade, IAudioSystem& audioSystem)
    : _configHolder(configHolder)
    , _windowHandler(windowHandler)
    , _camera(camera)
    , _holder(playerSpaceshipHolder)
    , _input(input)
    , _facade(facade)
    , _audioSystem(audioSystem)
{
    _holder.OnCollisionEvent.Add(this, &SpaceShipCollision::OnCollision);
    _holder.OnTriggerEvent.Add(this, &SpaceShipCollision::OnTrigger);
}

void SpaceShipCollision::OnCollision(const Contact& contact)
{
    if (contact.object.tag != "Obstacle")
        return;
    // The camera shakes in any case; whether the hit costs health is decided in SetDamage, which
    // spares an invulnerable ship and one whose danger is over.
    _camera.ShakeCamera(500);
    _facade.SetDamage(1);
}

void SpaceShipCollision::OnTrigger(Collider& other)
{
    if (other.GetObject().tag == "IceTrap")
        SetElectricStunShip();
}

// Several may run at once: the first to end gives the controls back.
Task<> SpaceShipCollision::SetElectricStunShip()
{
    // A copy of the cancellation in force when this stun begins. EndStuns puts a new one into
    // _stuns, so asking the field after the wait would miss that this stun was cancelled.
    const Cancellation end = _stuns;
    const float stunTime = _configHolder.Level4Config().spaceTrapConfig.stunTime;
    _audioSystem.PlaySound("event:/Level4/ElectricStunShip");
    _holder.SetState(StatePlayerShip::ElectricStun);
    _holder.IsControlByPlayer = false;
    _input.ResetAxis();
    constexpr int aboveTheCourse = 420;
    _windowHandler.OpenWindow(WindowType::PopupText,
        PopupTextData{.Text = Localisation::Format(LocalizationTerms::SELF_SHOCKED(), {stunTime}),
            .TextPositionY = aboveTheCourse});
    // With a stun time of 0 or less there is no wait, and the controls come back at once.
    if (stunTime > 0)
        co_await Seconds(stunTime).Unless(end);
    // A cancelled stun leaves the state alone: EndStuns has already given the controls back, and
    // the state may by now be the shield of the reborn ship.
    if (!end.IsCancelled())
        ReturnControl();
}

void SpaceShipCollision::ReturnControl()
{
    _holder.IsControlByPlayer = true;
    _holder.SetState(StatePlayerShip::None);
}

void SpaceShipCollision::EndStuns()
{
    _stuns.Cancel();
    // A fresh one for later stuns; with the cancelled one they would never give the controls back
    // themselves.
    _stuns = {};
    ReturnControl();
}

void SpaceShipCollisionParticle::OnStart()
{
    Show(false);
    _timeManager->OnGamePause.Add(this, &SpaceShipCollisionParticle::OnGamePaused);
    _timeManager->OnGameResume.Add(this, &SpaceShipCollisionParticle::OnGameResumed);
}

void SpaceShipCollisionParticle::OnDestroy()
{
    if (_scratch != nullptr)
        _scratch->Stop();
}

void SpaceShipCollisionParticle::Show(bool isShown)
{
    _isTouching = isShown;
    sparks->GetObject().SetActive(isShown);
    isShown ? sparks->Play() : sparks->Pause();
}

void SpaceShipCollisionParticle::OnTriggerEnter(Collider& other)
{
    // Touching a second wall while at the first doesn't start the sound again.
    if (_isTouching || other.GetObject().tag != "Wall")
        return;
    // The sound is made at the first touch and kept; later touches play the same one.
    if (_scratch != nullptr)
        _scratch->Play();
    else
        _scratch = _audioSystem->PlaySound("event:/Level4/SpaceScratch");
    Show(true);
}

void SpaceShipCollisionParticle::OnTriggerExit(Collider& other)
{
    if (other.GetObject().tag != "Wall")
        return;
    if (_scratch != nullptr && _scratch->IsPlaying())
        _scratch->Pause();
    Show(false);
}

void SpaceShipCollisionParticle::OnGamePaused()
{
    // Remembers whether the pause is what silenced the sound, so that resuming doesn't start one
    // that was already still.
    _wasPlaying = _scratch != nullptr && _scratch->IsPlaying();
    if (_wasPlaying)
        _scratch->Pause();
}

void SpaceShipCollisionParticle::OnGameResumed()
{
    // The flag is cleared as it is read, so a second resume does nothing. It is only true when
    // there was a sound, hence no null check; the sound stays off if the ship has left the wall
    // meanwhile.
    if (std::exchange(_wasPlaying, false) && _isTouching)
        _scratch->Play();
}
