/*
 * Lets a thing be used according to a named state and reports each use and state change by signal.
 * The state name is looked up in _availableStates, and the button found there decides the HUD, the
 * highlight and whether a pointer press counts. Uses pass through InteractAsync, which holds them
 * back while the player's hands are busy.
 */
#include "game/level/interaction/InteractableFlow.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(InteractableFlow)

void InteractableFlow::OnStart()
{
    // A state set before the start wins over the authored one. Either way it is in place before
    // OnInitialized is raised.
    if (_state.empty())
        SetState(_initialState);
    _startCalled = true;
    OnInitialized.Raise();
}

void InteractableFlow::Initialize()
{
    // Before the start there is nothing to repeat: OnStart will raise the signal itself.
    if (_startCalled)
        OnInitialized.Raise();
}

void InteractableFlow::SetState(const std::string& state)
{
    _state = state;
    OnStateChange.Raise();
}

void InteractableFlow::Interact() { InteractAsync(); }

Task<> InteractableFlow::InteractAsync()
{
    co_await Until([this] { return !IsInteractionBusy(); });
    OnInteracted.Raise();
}

bool InteractableFlow::IsInteractionBusy() const
{
    // Both must hold: a busy controller alone, without an item being taken from the inventory,
    // delays nothing.
    return _playerStateHolder->HasState(PlayerState::IsTakingItemFromInventory)
        && _playerController->IsInteractionBusy();
}

void InteractableFlow::UpdateHud() { _inputSystem->SetSpecialButtonState(GetSpecialButtonStateByStateName(_state)); }

void InteractableFlow::OnPointerDown(const PointerEvent&)
{
    // Interact makes neither check, so other code can use the thing in any state and with the HUD
    // hidden.
    if (_hudHandler->IsHudActive() && GetSpecialButtonStateByStateName(_state) != SpecialButtonStates::Inactive)
        Interact();
}

bool InteractableFlow::EnableHighlight() const
{
    return GetSpecialButtonStateByStateName(_state) != SpecialButtonStates::Inactive;
}

SpecialButtonStates InteractableFlow::GetSpecialButtonStateByStateName(const std::string& stateName) const
{
    // Without a list each state is usable. With only "Locked" listed, the state "Opened" falls
    // through to Inactive: no rim, and pointer presses are ignored.
    if (_availableStates.empty())
        return SpecialButtonStates::Interact;
    for (const InteractableFlowState& each : _availableStates)
        if (each.name == stateName)
            return each.specialButtonState;
    return SpecialButtonStates::Inactive;
}

std::vector<std::string> InteractableFlow::GetStateNames() const
{
    std::vector<std::string> names;
    for (const InteractableFlowState& each : _availableStates)
        names.push_back(each.name);
    return names;
}

void InteractableFlow::CheckState(const JsonIn& in, const std::string& state) const
{
    const std::vector<std::string> known = GetStateNames();
    // An empty list accepts any name, in keeping with the lookup above.
    if (!known.empty() && std::find(known.begin(), known.end(), state) == known.end())
        in.Report("wants the state \"" + state + "\", which " + GetObject().name + " doesn't have"
            + Records::Suggest(state, known));
}

Vector3 InteractableFlow::GetInteractionAxis() const
{
    const Transform& transform = GetTransform();
    switch (_interactionAxis)
    {
        case InteractionAxis::Backward:
            return -transform.GetForward();
        case InteractionAxis::Up:
            return transform.GetUp();
        case InteractionAxis::Down:
            return -transform.GetUp();
        case InteractionAxis::Right:
            return transform.GetRight();
        case InteractionAxis::Left:
            return -transform.GetRight();
        // Covers Forward and also a number outside the enum.
        default:
            return transform.GetForward();
    }
}
