#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class AlienTabletController;
class AnalyticProvider;
class InputSystem;
class PlayerAction;

// A note that the player reads on his tablet. It lies there again afterwards.
class TheNote : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void SetDescription(std::string localizationKey) { key = std::move(localizationKey); }
    void OnStart() override;

    Signal<> NoteClosed; // the tablet has been put away

private:
    Task<> Read();
    void OnClosed();

    std::string key; // a term
    Ref<Renderer> _renderer;
    Service<InputSystem> _inputSystem{this};
    Service<PlayerAction> _playerAction{this};
    Service<AnalyticProvider> _analyticProvider{this};
    Service<AlienTabletController> _alienTabletController{this};
    BOOST_DESCRIBE_CLASS(TheNote, (), (), (), (key, _renderer))
};
