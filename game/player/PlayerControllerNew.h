/*
 * Gathers the player of a level in one component: engine callbacks drive it, private handlers
 * answer presses, throws, jumps and pauses, and the work is shared out among the Service members.
 * Other code stops, catches, stuns or moves him through the public methods. PlayerInstaller reads
 * the three public settings structs from the controller and binds them, so that the other player
 * parts can get them without going through this class.
 */
#pragma once

#include "game/ai/AiEvents.h"
#include "game/ai/BaseBehaviour.h"
#include "game/core/constants/NoiseSource.h"
#include "game/inventory/Damageable.h"
#include "game/level/interaction/IInteractingEntity.h"
#include "game/player/PlayerAnimation.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/player/movement/PlayerMovement.h"
#include "game/player/movement/PlayerView.h"

// Declared by name alone, since this header uses them just through pointers, references, Ref or
// Service; a type held by value, such as PlayerAnimation, needs its header. HelpArrow is also the
// name of a method of the controller, which hides the class there, so the return type is written
// ::HelpArrow.
class HelpArrow;
class AnalyticProvider;
class Camera;
class EventAggregator;
class HandlerActivateFunctionalComponent;
class InputSystem;
class MinimapCameraController;
class PlayerAction;
class PlayerAudioController;
class PlayerEffectsHelper;
class PlayerThrowHelper;
class Rigidbody;
class SceneController;
class SettingsHolder;
class TimeManager;
struct IWindowHandler;

struct PlayerControllerSettings
{
    Ref<Rigidbody> rigidbody;
    PlayerAnimation playerAnimation;
    Ref<PlayerAnimationEventReceiver> playerAnimationEventReceiver;
    ::PlayerView playerView;
    Ref<PlayerAudioController> playerAudioController;
    Ref<Camera> playerViewCamera;
    Ref<SceneObject> mainCameraContainer, playerBody;
};
// Code that walks the description sees just the members listed here, so a new field has to be
// added to this list as well.
BOOST_DESCRIBE_STRUCT(PlayerControllerSettings, (),
    (rigidbody, playerAnimation, playerAnimationEventReceiver, playerView, playerAudioController, playerViewCamera,
        mainCameraContainer, playerBody))

// The first-person player of a level.
class PlayerControllerNew
    : public Extends<BaseBehaviour, IRidazizuStunnedEvent, IInteractingEntity, IBulletDamageable, ITrapDamageable>
{
public:
    void Inject(SettingsHolder& settingsHolder);

    // Static, so that listeners can subscribe without having a player at hand.
    static Signal<const Vector3&, NoiseSource>& OnMakingNoise(); // heard by everyone, whoever or whatever makes it
    void SetNoise(NoiseSource source) { SetNoise(source, GetTransform().GetPosition()); }
    void SetNoise(NoiseSource source, const Vector3& place); // where something of his falls or breaks

    void StopPlayer();
    void UnStopPlayer();
    void ChangePlayerInputState(bool isEnabled); // the body goes on moving
    void Catch();
    void UnCatch();
    // He leaves the level, or it starts again: from now on nobody catches him, and nothing frees him.
    void EndLevel();
    void StopAllEffects();
    bool IsInteractionBusy() const; // the hands are at work
    void HideItemInHand();
    void HideItemInHandsAsync(std::function<void()> onHidden);
    void ThrowItem();
    void ThrowEvent(); // the clip opens the hand

    // PlayerSpawnController places him with this at a spawn point; if the level has none, it makes
    // no call and he stays where the scene put him.
    void SetPositionAndRotation(const Vector3& position, const Quaternion& rotation);
    void HandleBulletHit(BulletAttribute attributes) override;
    bool CanBeStunned(StunType type, float time) const override;
    void Stun(StunType type, float time, bool silent) override;
    bool IsActivationInstantaneous() const override { return false; }
    void TakeTablet();
    void HideTablet();
    void SpawnRidazizuEffect();
    void SpawnHackedGameEffect();

    ::PlayerView& View() { return playerControllerSettings.playerView; }
    // Like View, this hands out a reference into playerControllerSettings: a change made through
    // it is a change to the settings themselves.
    PlayerAnimation& Animation() { return playerControllerSettings.playerAnimation; }
    ::HelpArrow* HelpArrow() const; // null: he has none
    Component& GetInfo() override { return *this; }
    void OnEvent(EventTag<IRidazizuStunnedEvent>) override { UnCatch(); }

    void OnWake() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnFrame() override;
    void OnFixedStep() override;
    void OnLate() override; // before hands and fingers take their places
    void OnParentChanged() override;
    void OnApplicationQuit() override { LeaveLevel(); }
    void OnTriggerEnter(Collider& collider) override;
    void OnTriggerExit(Collider& collider) override;

    // These have to be public: PlayerInstaller takes them from the controller while it sets up the
    // container.
    PlayerControllerSettings playerControllerSettings;
    PlayerInteractSystemSettings playerInteractSystemSettings;
    PlayerMovementSettings playerMovementSettings;

private:
    void StartPress();
    void EndPress();
    void ViewItemInfo();
    void Fire();
    void RechargeTrap();
    void Jump();
    void Sit();
    void SetKinematic(bool isKinematic);
    void StunPlayer(StunType type, float time);
    void HandleGamePause();
    void LeaveLevel();

    // Members are built in the order of their declaration, and each Service gets the controller's
    // address while the controller is still under construction. Nothing may read later members
    // through that pointer so early.
    Service<::PlayerStateHolder> _playerStateHolder{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<ItemsReferencesMediator> _referencesMediator{this};
    Service<::InputSystem> _inputSystem{this};
    Service<::PlayerRaycaster> _playerRaycaster{this};
    Service<PlayerInteractSystem> _interactSystem{this};
    Service<PlayerThrowHelper> _playerThrowHelper{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<PlayerInteractItem> _playerInteractItem{this};
    Service<::EventAggregator> _eventAggregator{this};
    Service<PlayerEffectsHelper> _playerEffectsHelper{this};
    Service<PlayerMovement> _movement{this};
    Service<SceneController> _sceneController{this};
    Service<::PlayerAction> _playerAction{this};
    Service<TimeManager> _timeManager{this};
    Ref<MinimapCameraController> _minimapCameraController;
    Ref<HandlerActivateFunctionalComponent> _handlerActivateFunctionalComponent;
    Quaternion _catchRotation;
    bool _isLevelEnding = false;

    // Stands inside the class because it names a private member. ThrowEvent is listed with the
    // fields, so it can be found by name; a method left out of the list can't.
    BOOST_DESCRIBE_CLASS(PlayerControllerNew, (BaseBehaviour),
        (playerControllerSettings, playerInteractSystemSettings, playerMovementSettings, ThrowEvent), (),
        (_handlerActivateFunctionalComponent))
};
