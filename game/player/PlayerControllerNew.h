#pragma once

#include "game/ai/AiEvents.h"
#include "game/ai/BaseBehaviour.h"
#include "game/inventory/Damageable.h"
#include "game/level/IInteractingEntity.h"
#include "game/player/NoiseSource.h"
#include "game/player/PlayerAnimation.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"

class AnalyticProvider;
class Camera;
class EventAggregator;
class InputSystem;
class PlayerAction;
class PlayerThrowHelper;
class Rigidbody;
struct IWindowHandler;

struct PlayerControllerSettings
{
    Ref<Rigidbody> rigidbody;
    PlayerAnimation playerAnimation;
    Ref<Camera> playerViewCamera;
    Ref<SceneObject> mainCameraContainer, playerBody;
};
BOOST_DESCRIBE_STRUCT(
    PlayerControllerSettings, (), (rigidbody, playerAnimation, playerViewCamera, mainCameraContainer, playerBody))

// The first-person player of a level.
class PlayerControllerNew : public Extends<BaseBehaviour, IRidazizuStunnedEvent, IInteractingEntity>
{
public:
    void Inject(::PlayerStateHolder& playerStateHolder, IWindowHandler& windowHandler,
        ItemsReferencesMediator& referencesMediator, ::InputSystem& inputSystem, ::PlayerRaycaster& playerRaycaster,
        ::PlayerAction& playerAction, PlayerInteractSystem& interactSystem, PlayerThrowHelper& playerThrowHelper,
        AnalyticProvider& analyticProvider, PlayerInteractItem& playerInteractItem, ::EventAggregator& eventAggregator);

    static Signal<const Vector3&, NoiseSource>& OnMakingNoise(); // heard by everyone, of every player
    void SetNoise(NoiseSource source);

    void StopPlayer();
    void UnStopPlayer();
    void Catch();
    void UnCatch();
    void StopAllEffects();
    bool IsInteractionBusy() const; // the hands are at work
    void HideItemInHand();
    void HideItemInHandsAsync(std::function<void()> onHidden);
    void ThrowItem();
    void ThrowEvent(); // the clip opens the hand

    PlayerAnimation& Animation() { return playerControllerSettings.playerAnimation; }
    Component& GetInfo() override { return *this; }
    void OnEvent(EventTag<IRidazizuStunnedEvent>) override { UnCatch(); }

    void OnWake() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    PlayerControllerSettings playerControllerSettings;
    PlayerInteractSystemSettings playerInteractSystemSettings;

private:
    void StartPress();
    void EndPress();
    void ViewItemInfo();
    void Fire();

    ::PlayerStateHolder* _playerStateHolder = nullptr;
    IWindowHandler* _windowHandler = nullptr;
    ItemsReferencesMediator* _referencesMediator = nullptr;
    ::InputSystem* _inputSystem = nullptr;
    ::PlayerRaycaster* _playerRaycaster = nullptr;
    PlayerInteractSystem* _interactSystem = nullptr;
    PlayerThrowHelper* _playerThrowHelper = nullptr;
    AnalyticProvider* _analyticProvider = nullptr;
    PlayerInteractItem* _playerInteractItem = nullptr;
    ::EventAggregator* _eventAggregator = nullptr;
    Quaternion _catchRotation;

    BOOST_DESCRIBE_CLASS(PlayerControllerNew, (BaseBehaviour),
        (playerControllerSettings, playerInteractSystemSettings, ThrowEvent), (), ())
};
