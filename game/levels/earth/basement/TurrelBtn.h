#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class InputSystem;
class Renderer;
class SaveComponentModel;
class TurretSaveComponent;
class Turret;
struct IAudioSystem;
struct IWindowHandler;

// A button that switches the basement's turret on and off. The turret follows when the button has come to rest.
class TurrelBtn : public Component, public IInteractable
{
public:
    void Inject();
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    bool IsTurretActive() const { return _isActive; }
    void TurnOnTurretButton() { Turn(true); }
    void TurnOffTurretButton() { Turn(false); }

protected:
    bool _isActive = false;

private:
    void Turn(bool isOn);
    void EndTurn();

    Ref<Turret> turret;
    Ref<Renderer> _lampsRend, _monitorRend;
    Vector3 _enableButtonPosition, _disableButtonPosition; // only their height counts
    Ref<TurretSaveComponent> _turretSaveComponent;
    Tween _motion;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<SaveComponentModel> _saveComponentModel{this};
    BOOST_DESCRIBE_CLASS(TurrelBtn, (), (), (),
        (turret, _lampsRend, _monitorRend, _enableButtonPosition, _disableButtonPosition, _turretSaveComponent))
};
