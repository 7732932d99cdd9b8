#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class FreeSkinboxController;
class GlobalDataHolder;
class InputSystem;
class SecretQuest;
struct IWindowHandler;

// A model of the planets. It turns once the secret room stands open, and holds a free skin box for whoever uses it.
class SolarSystem : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void GlobusClick();
    void StartSolarSystem(); // one frame's part of the way

    void OnStart() override;
    void OnFrame() override;

private:
    void KeepBox();

    Ref<SecretQuest> _secretQuest;
    Ref<FreeSkinboxController> _freeSkinboxController; // none: no box
    Ref<Transform> _sun, _mercury, _venus, _earth, _zovu, _jupiter, _saturn, _uranus, _neptune;
    bool _isBoxThere = false;

    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    Service<GlobalDataHolder> _globalDataHolder{this};
    BOOST_DESCRIBE_CLASS(SolarSystem, (), (), (),
        (_secretQuest, _freeSkinboxController, _sun, _mercury, _venus, _earth, _zovu, _jupiter, _saturn, _uranus,
            _neptune))
};
