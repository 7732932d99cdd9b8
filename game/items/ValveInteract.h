#pragma once

#include "game/items/BackpackItem.h"
#include "game/player/IInteractable.h"

class DoorVertical;
class InputSystem;
class PlayerAction;

// The valve panels of a level.
struct WaterValveRefs : Object
{
    Ref<DoorVertical> waterPanel, doorPanel;
};
BOOST_DESCRIBE_STRUCT(WaterValveRefs, (), (waterPanel, doorPanel))

// A valve's handle. A panel holds it until its work is done; then it can be taken out again.
class ValveInteract : public BackpackItem, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

    bool Installed() const { return bool(currentPanel); }
    bool Opened() const; // it can be taken out
    void SetPanel(DoorVertical& panel);
    void RemovePanel();

private:
    Ref<DoorVertical> currentPanel;
    Service<InputSystem> _input{this};
    Service<PlayerAction> _playerAction{this};
    OptionalService<WaterValveRefs> _waterValveRefs{this};
    BOOST_DESCRIBE_CLASS(ValveInteract, (BackpackItem), (), (), (currentPanel))
};
