#pragma once

#include "engine/scene/SceneReader.h"
#include "game/player/IInteractable.h"

class GlobalDataHolder;
class InputSystem;

// The door of the player's home. In the tutorial it has a button of its own, which works wherever he looks.
class HomeDoor : public Component, public IInteractable
{
public:
    void Inject(InputSystem& inputSystem);
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override;

private:
    Service<InputSystem> _inputSystem{this};
    Service<GlobalDataHolder> _globalDataHolder{this};
    BOOST_DESCRIBE_CLASS(HomeDoor, (), (), (), ())
};
