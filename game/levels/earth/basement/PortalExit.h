/*
 * Declares the way out of the level: a caller for the portal's schema, the trigger inside the
 * portal, and the helper that changes the scene. EndGame knows nothing of loading; it raises a
 * signal, and GameOverHelper, built with a reference to that trigger, does the rest.
 */
#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class InputSystem;
class PlayerControllerNew;
class SceneController;
struct IWindowHandler;

// Shows how the portal is switched on.
class SchemaActivationPortalCaller : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

private:
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(SchemaActivationPortalCaller, (), (), (), ())
};

// The volume inside the portal.
class EndGame : public Component
{
public:
    // Raised before the effect is shown and the player's level is ended.
    Signal<> EnterPortalEvent;
    void EnterPortal();
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<SceneObject> teleportationEffect;
    Service<PlayerControllerNew> _playerController{this};
    BOOST_DESCRIBE_CLASS(EndGame, (), (), (), (teleportationEffect))
};

struct GameOverHelperData
{
    Ref<EndGame> Portal;
};
BOOST_DESCRIBE_STRUCT(GameOverHelperData, (), (Portal))

// Takes whoever has gone through the portal to the greenhouse.
class GameOverHelper : public Object
{
public:
    GameOverHelper(GameOverHelperData& data, SceneController& sceneController);

private:
    void HandleEnterPortal();
    Task<> Leave();
    Ref<EndGame> _portal;
    // Held by reference, so the controller must outlive this helper and its waiting Leave.
    SceneController& _sceneController;
};
