#pragma once

#include "game/levels/earth/basement/KeyCinematic.h"
#include "game/player/IInteractable.h"

class AnimationHandler;
class BackpackItem;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class LevelSpawner;
class LockDataHolder;
class PlayerAction;
class Renderer;
struct IAudioSystem;

// Activates the alien key: the key goes into a cell, a lever falls, and the player takes it back, glowing. Who leaves
// without it finds it there when he comes back.
class AlienKeyButtonActivationPanel : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    bool IsAlreadyUsed() const { return _isAlreadyUsed; }
    Signal<> OnAlienKeyActivated;

    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;

private:
    Task<> Restore();
    Task<> StartCinematic();
    void HandleEndCinematic();
    Task<Ref<BackpackItem>> PlaceKey();
    Task<> LowerTheJoystick();
    void ActivateKey(BackpackItem& key);
    void PlayerTakeAlienActivatedKey();

    std::string _uid; // among the locks; empty: neither saved nor restored
    std::string _portalUid; // of the slot for which the key is activated
    bool _isAlreadyUsed = false, _isKeySetup = false, _joystickLowered = false;
    KeyCinematic::Cast _cinematic;
    Ref<AnimationHandler> _cinematicAnimationHandler;
    Ref<Transform> _playerPositionAfterEndCinematic, _alienKeyPositionAfterEndCinematic, joystick;
    Ref<Renderer> _lightsRend;

    KeyCinematic _keyCinematic{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<ItemsHolder> _itemsHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerAction> _playerAction{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<LevelSpawner> _levelSpawner{this};
    Service<LockDataHolder> _lockDataHolder{this};
    BOOST_DESCRIBE_CLASS(AlienKeyButtonActivationPanel, (), (), (),
        (_uid, _portalUid, _isAlreadyUsed, _isKeySetup, _cinematic, _cinematicAnimationHandler,
            _playerPositionAfterEndCinematic, _alienKeyPositionAfterEndCinematic, joystick, _lightsRend))
};
