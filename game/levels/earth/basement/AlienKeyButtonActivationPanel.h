#pragma once

#include "game/levels/earth/basement/KeyCinematic.h"
#include "game/player/IInteractable.h"

class AnimationHandler;
class BackpackItem;
class InputSystem;
class ItemsHolder;
class ItemsReferencesMediator;
class PlayerAction;
class Renderer;
struct IAudioSystem;

// Activates the alien key: the key goes into a cell, a lever falls, and the player takes it back, glowing.
class AlienKeyButtonActivationPanel : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    bool IsAlreadyUsed() const { return _isAlreadyUsed; } // in this visit
    Signal<> OnAlienKeyActivated;

    void OnEnable() override;
    void OnDisable() override;

private:
    Task<> StartCinematic();
    void HandleEndCinematic();
    Task<> PlaceKey();
    void LowerTheJoystick();
    Task<> ActivateKey();
    void PlayerTakeAlienActivatedKey();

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
    BOOST_DESCRIBE_CLASS(AlienKeyButtonActivationPanel, (), (), (),
        (_isAlreadyUsed, _isKeySetup, _cinematic, _cinematicAnimationHandler, _playerPositionAfterEndCinematic,
            _alienKeyPositionAfterEndCinematic, joystick, _lightsRend))
};
