/*
 * Declares the shop terminal, a component that the player can use directly or through the shop
 * button, and that tracks who stands near it.
 */
#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/RegisterComponent.h"
#include "game/player/IInteractable.h"

class DifficultyDataHolder;
class InputSystem;
class PlayerControllerNew;
class PlayerRaycaster;
struct IAudioSystem;
struct IWindowHandler;

// Leads to the shop without leaving the level; not for ghosts. It greets whoever comes near.
class TerminalShopController : public Component, public IInteractable
{
public:
    TerminalShopController();
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Inject();
    void Interact() override;
    void UpdateHud() override;

private:
    void HandleShopButton();

    Occupants _player;
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerRaycaster> _playerRaycaster{this};
    // The lists are empty, so the description offers no fields for scene data to fill.
    BOOST_DESCRIBE_CLASS(TerminalShopController, (), (), (), ())
};
