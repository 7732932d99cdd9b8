/*
 * Defines the conditions that quests ask of level objects, and registers a graph node for each.
 * Most hand WatchingCondition an object, the signals to watch and a function that reads the
 * present state, so the object itself remains the source of truth. IsInteractedCondition is the
 * exception: an interaction leaves no state to read, so it subscribes itself and sets its own. The
 * nodes at the end name the inputs that become constructor arguments.
 */
#include "game/levels/LevelConditions.h"

#include "game/quests/engine/ConditionNode.h"

// Finds the component or throws invalid_argument with the names of the object and the component,
// "none" standing for a missing object. Callers can thus take the address of the result without
// asking for null. The text is only for the message; T decides what is searched for.
template <class T>
static T& Require(const Ref<SceneObject>& object, const char* component)
{
    T* found = object ? object->Find<T>() : nullptr;
    if (found == nullptr)
        throw std::invalid_argument("GameObject - " + (object ? object->name : std::string("none")) + ": does not have "
            + component + " component!");
    return *found;
}

IsAlienKeyActivatedCondition::IsAlienKeyActivatedCondition(Ref<AlienKeyButtonActivationPanel> activationPanel)
    : WatchingCondition(
        activationPanel.Get(), {&AlienKeyButtonActivationPanel::OnAlienKeyActivated},
        [](auto& panel) { return panel.IsAlreadyUsed(); }, Latches)
{
}
IsCorrectDucksPlacedCondition::IsCorrectDucksPlacedCondition(Ref<WashstandHandler> target)
    : WatchingCondition(
        target.Get(), {&WashstandHandler::OnDuckPlaced}, [](auto& washstand) { return washstand.IsComplete(); })
{
}
// Two signals are watched, since a door may change by being used or by moving. Either one only
// prompts the question; IsOpened gives the answer.
IsDoorOpenedCondition::IsDoorOpenedCondition(Ref<SceneObject> door)
    : WatchingCondition(&Require<DoorBase>(door, "DoorBase"), {&DoorBase::OnInteracted, &DoorBase::OnMoved},
        [](auto& each) { return each.IsOpened(); })
{
}
IsGlassBrokenCondition::IsGlassBrokenCondition(Ref<BrokenGlass> target)
    : WatchingCondition(
        target.Get(), {&BrokenGlass::OnGlassBroken}, [](auto& glass) { return glass.isBroken; }, Latches)
{
}
// The wanted state is moved into the function, which keeps it for as long as the condition asks.
// The comparison is exact, so a misspelt state is never met; the node's Check looks for that
// beforehand.
IsInteractableFlowHasStateCondition::IsInteractableFlowHasStateCondition(
    Ref<SceneObject> target, std::string conditionState)
    : WatchingCondition(&Require<InteractableFlow>(target, "InteractableFlow"), {&InteractableFlow::OnStateChange},
        [state = std::move(conditionState)](auto& flow) { return flow.State() == state; })
{
}
IsLockOpenCondition::IsLockOpenCondition(Ref<LockBase> target)
    : WatchingCondition(
        target.Get(), {&LockBase::OnLockOpen}, [](auto& lock) { return !lock.IsLocked(); }, Latches)
{
}
// Takes any object with IQuestActivatingObject, whatever its concrete type, and throws through
// Require if there is none.
IsObjectActivatedCondition::IsObjectActivatedCondition(Ref<SceneObject> target)
    : WatchingCondition(&Require<IQuestActivatingObject>(target, "IQuestActivatingObject"),
        {&IQuestActivatingObject::OnStateChange}, [](auto& object) { return object.IsActivated(); })
{
}
IsPortalActivatedCondition::IsPortalActivatedCondition(Ref<PortalPanelController> portalPanelController)
    : WatchingCondition(portalPanelController.Get(), {&PortalPanelController::OnPortalActivated},
        [](auto& panel) { return panel.IsPortalActivated(); })
{
}
// Takes the data holder by reference instead of an object of the scene, which is why its node
// below names no parameter.
IsShipChargingStationChargedCondition::IsShipChargingStationChargedCondition(
    ShipChargingStationDataHolder& shipChargingStationDataHolder)
    : WatchingCondition(&shipChargingStationDataHolder, {&ShipChargingStationDataHolder::OnChargeFilledSuccessfully},
        [](auto& station) { return station.IsStationChargeFilled(); })
{
}
IsTurretButtonActiveCondition::IsTurretButtonActiveCondition(Ref<TurrelBtn> button)
    : WatchingCondition(button.Get(), {&TurrelBtn::OnInteracted}, [](auto& each) { return each.IsTurretActive(); })
{
}
IsValveOpenedCondition::IsValveOpenedCondition(Ref<DoorVertical> valve)
    : WatchingCondition(valve.Get(), {&DoorVertical::OnChangeState}, [](auto& gate) { return !gate.opened; })
{
}
// Any change in the collider list prompts the question whether this one entity is among them. An
// empty entity counts as not inside.
IsEntityInTriggerCondition::IsEntityInTriggerCondition(
    Ref<CollisionProvider> collisionProvider, Ref<SceneObject> entity)
    : WatchingCondition(collisionProvider.Get(), {&CollisionProvider::OnActiveCollidersListChanged},
        [entity](auto& provider) { return entity && provider.Contains(*entity); })
{
}

// Throws at once when the target can't be interacted with, rather than waiting for something that
// can't happen.
IsInteractedCondition::IsInteractedCondition(Ref<SceneObject> target, bool isTrigger)
    : _target(Require<IInteractable>(target, "Interactable"))
    , _isTrigger(isTrigger)
{
}

// Interactions before this call don't count, because nothing else records them.
void IsInteractedCondition::StartTracking()
{
    if (_target)
        _target->OnInteracted.Add(this, &IsInteractedCondition::OnInteracted);
}

void IsInteractedCondition::StopTracking()
{
    // The target is asked for again, as it may have gone since tracking began.
    if (_target)
        _target->OnInteracted.Remove(this, &IsInteractedCondition::OnInteracted);
}

void IsInteractedCondition::OnInteracted()
{
    // Without _isTrigger the condition stays true from the first interaction on, for nothing here
    // sets it back.
    SetState(true);
    if (_isTrigger)
        ReleaseTrigger();
}

// Makes the interaction a pulse: true from the moment of use until the next frame. Were it set
// back at once, whoever looks at the state later in the same frame would miss it.
Task<> IsInteractedCondition::ReleaseTrigger()
{
    co_await NextFrame();
    SetState(false);
}

namespace
{
    // Parameters stand in the order of the constructor's arguments. ObjectWith names the same
    // component that Require asks for, so the two should be changed together.
    REGISTER_NODE_AS(IsAlienKeyActivatedConditionNode,
        ConditionNode<IsAlienKeyActivatedCondition, Parameter<Ref<AlienKeyButtonActivationPanel>, "panel">>)
    REGISTER_NODE_AS(IsCorrectDuckPlacedConditionNode,
        ConditionNode<IsCorrectDucksPlacedCondition, Parameter<Ref<WashstandHandler>, "target">>)
    REGISTER_NODE_AS(IsDoorOpenedConditionNode,
        ConditionNode<IsDoorOpenedCondition, Parameter<Ref<SceneObject>, "doorObject", ObjectWith<DoorBase>>>)
    REGISTER_NODE_AS(IsEntityInTriggerConditionNode,
        ConditionNode<IsEntityInTriggerCondition, Parameter<Ref<CollisionProvider>, "trigger">,
            Parameter<Ref<SceneObject>, "entity">>)
    REGISTER_NODE_AS(
        IsGlassBrokenConditionNode, ConditionNode<IsGlassBrokenCondition, Parameter<Ref<BrokenGlass>, "target">>)
    struct IsInteractableFlowHasStateConditionNode
        : ConditionNode<IsInteractableFlowHasStateCondition,
              Parameter<Ref<SceneObject>, "interactObject", ObjectWith<InteractableFlow>>,
              Parameter<std::string, "conditionState", RequiredIn<std::string>>>
    {
        // Tests the authored state name against the flow's own states when content is checked.
        // This is why the node is a struct of its own and not registered in one step like the
        // others.
        void Check(const JsonIn& place) const override
        {
            // Only values written into the graph can be looked up here. If either input has none,
            // or the object has no InteractableFlow, this check says nothing.
            const Ref<SceneObject> object = _inputs.Get<0>().FindAuthored().value_or(nullptr);
            const std::optional<std::string> state = _inputs.Get<1>().FindAuthored();
            if (const auto* thing = object ? object->Find<InteractableFlow>() : nullptr; thing && state)
                thing->CheckState(place, *state);
        }
    };
    REGISTER_NODE(IsInteractableFlowHasStateConditionNode)
    REGISTER_NODE_AS(IsInteractedConditionNode,
        ConditionNode<IsInteractedCondition, Parameter<Ref<SceneObject>, "interactObject", ObjectWith<IInteractable>>,
            Parameter<bool, "isTrigger">>)
    REGISTER_NODE_AS(IsLockOpenConditionNode, ConditionNode<IsLockOpenCondition, Parameter<Ref<LockBase>, "target">>)
    REGISTER_NODE_AS(IsObjectActivatedConditionNode,
        ConditionNode<IsObjectActivatedCondition,
            Parameter<Ref<SceneObject>, "target", ObjectWith<IQuestActivatingObject>>>)
    REGISTER_NODE_AS(IsPortalActivatedConditionNode,
        ConditionNode<IsPortalActivatedCondition, Parameter<Ref<PortalPanelController>, "portalPanelController">>)
    REGISTER_NODE_AS(IsShipChargingStationChargedConditionNode, ConditionNode<IsShipChargingStationChargedCondition>)
    REGISTER_NODE_AS(IsTurretButtonActiveConditionNode,
        ConditionNode<IsTurretButtonActiveCondition, Parameter<Ref<TurrelBtn>, "button">>)
    REGISTER_NODE_AS(
        IsValveOpenConditionNode, ConditionNode<IsValveOpenedCondition, Parameter<Ref<DoorVertical>, "valve">>)
}
