#pragma once

#include "engine/ui/Pointers.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/player/IInteractable.h"
#include "game/player/InputSystem.h"

class HudHandler;
class PlayerControllerNew;
class PlayerStateHolder;

// The state names that the levels agree on; others may be written, too.
namespace InteractableFlowStateNames
{
    inline const std::string Closed = "Closed", Opened = "Opened", Locked = "Locked", Unlocked = "Unlocked";
}

struct InteractableFlowState
{
    std::string name;
    SpecialButtonStates specialButtonState = SpecialButtonStates::Interact;
};
BOOST_DESCRIBE_STRUCT(InteractableFlowState, (), (name, specialButtonState))

// Which way a usable thing faces.
enum class InteractionAxis
{
    Forward = 0,
    Backward = 1,
    Up = 2,
    Down = 3,
    Right = 4,
    Left = 5
};
BOOST_DESCRIBE_ENUM(InteractionAxis, Forward, Backward, Up, Down, Right, Left)

// A usable thing with a named state, which decides the face of the special button. It only tells that it was used;
// quests and level scripts listen, act and set the next state.
class InteractableFlow : public HighlightableObject, public IInteractable, public IPointerDown
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override; // told once the hands are free
    void UpdateHud() override;
    void OnPointerDown(const PointerEvent& event) override;
    bool EnableHighlight() const override; // what can't be used now doesn't shine

    const std::string& State() const { return _state; }
    void SetState(const std::string& state); // told, also when it stays the same
    SpecialButtonStates GetSpecialButtonStateByStateName(const std::string& stateName) const;
    std::vector<std::string> GetStateNames() const;
    void CheckState(const JsonIn& in, const std::string& state) const; // reports one that it doesn't have
    Vector3 GetInteractionAxis() const;
    void Initialize(); // once it has started: tells OnInitialized again
    bool StartCalled() const { return _startCalled; }

    Signal<> OnInitialized, OnStateChange;
    Ref<::SceneObject> InteractionSource; // who used it; none: the player

    void OnStart() override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    Task<> InteractAsync();
    bool IsInteractionBusy() const;

    std::string _initialState, _state;
    std::vector<InteractableFlowState> _availableStates; // none: it can always be used
    ::InteractionAxis _interactionAxis = ::InteractionAxis::Forward;
    bool _startCalled = false;

    Service<InputSystem> _inputSystem{this};
    Service<HudHandler> _hudHandler{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    Service<PlayerControllerNew> _playerController{this};
    BOOST_DESCRIBE_CLASS(
        InteractableFlow, (HighlightableObject), (), (), (_initialState, _availableStates, _interactionAxis))
};
