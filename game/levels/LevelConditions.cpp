#include "game/levels/LevelConditions.h"

#include "game/quests/engine/ConditionNode.h"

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
IsEntityInTriggerCondition::IsEntityInTriggerCondition(
    Ref<CollisionProvider> collisionProvider, Ref<SceneObject> entity)
    : WatchingCondition(collisionProvider.Get(), {&CollisionProvider::OnActiveCollidersListChanged},
        [entity](auto& provider) { return entity && provider.Contains(*entity); })
{
}

IsInteractedCondition::IsInteractedCondition(Ref<SceneObject> target, bool isTrigger)
    : _target(Require<IInteractable>(target, "Interactable"))
    , _isTrigger(isTrigger)
{
}

void IsInteractedCondition::StartTracking()
{
    if (_target)
        _target->OnInteracted.Add(this, &IsInteractedCondition::OnInteracted);
}

void IsInteractedCondition::StopTracking()
{
    if (_target)
        _target->OnInteracted.Remove(this, &IsInteractedCondition::OnInteracted);
}

void IsInteractedCondition::OnInteracted()
{
    SetState(true);
    if (_isTrigger)
        ReleaseTrigger();
}

Task<> IsInteractedCondition::ReleaseTrigger()
{
    co_await NextFrame();
    SetState(false);
}

namespace
{
    struct IsAlienKeyActivatedConditionNode
        : ConditionNode<IsAlienKeyActivatedCondition, Ref<AlienKeyButtonActivationPanel>>
    {
        IsAlienKeyActivatedConditionNode()
            : ConditionNode("panel")
        {
        }
    };
    REGISTER_NODE(IsAlienKeyActivatedConditionNode)

    struct IsCorrectDuckPlacedConditionNode : ConditionNode<IsCorrectDucksPlacedCondition, Ref<WashstandHandler>>
    {
        IsCorrectDuckPlacedConditionNode()
            : ConditionNode("target")
        {
        }
    };
    REGISTER_NODE(IsCorrectDuckPlacedConditionNode)

    struct IsDoorOpenedConditionNode : ConditionNode<IsDoorOpenedCondition, Ref<SceneObject>>
    {
        IsDoorOpenedConditionNode()
            : ConditionNode("doorObject")
        {
        }
    };
    REGISTER_NODE(IsDoorOpenedConditionNode)

    struct IsEntityInTriggerConditionNode
        : ConditionNode<IsEntityInTriggerCondition, Ref<CollisionProvider>, Ref<SceneObject>>
    {
        IsEntityInTriggerConditionNode()
            : ConditionNode("trigger", "entity")
        {
        }
    };
    REGISTER_NODE(IsEntityInTriggerConditionNode)

    struct IsGlassBrokenConditionNode : ConditionNode<IsGlassBrokenCondition, Ref<BrokenGlass>>
    {
        IsGlassBrokenConditionNode()
            : ConditionNode("target")
        {
        }
    };
    REGISTER_NODE(IsGlassBrokenConditionNode)

    struct IsInteractableFlowHasStateConditionNode
        : ConditionNode<IsInteractableFlowHasStateCondition, Ref<SceneObject>, std::string>
    {
        IsInteractableFlowHasStateConditionNode()
            : ConditionNode("interactObject", "conditionState")
        {
        }
    };
    REGISTER_NODE(IsInteractableFlowHasStateConditionNode)

    struct IsInteractedConditionNode : ConditionNode<IsInteractedCondition, Ref<SceneObject>, bool>
    {
        IsInteractedConditionNode()
            : ConditionNode("interactObject", "isTrigger")
        {
        }
    };
    REGISTER_NODE(IsInteractedConditionNode)

    struct IsLockOpenConditionNode : ConditionNode<IsLockOpenCondition, Ref<LockBase>>
    {
        IsLockOpenConditionNode()
            : ConditionNode("target")
        {
        }
    };
    REGISTER_NODE(IsLockOpenConditionNode)

    struct IsObjectActivatedConditionNode : ConditionNode<IsObjectActivatedCondition, Ref<SceneObject>>
    {
        IsObjectActivatedConditionNode()
            : ConditionNode("target")
        {
        }
    };
    REGISTER_NODE(IsObjectActivatedConditionNode)

    struct IsPortalActivatedConditionNode : ConditionNode<IsPortalActivatedCondition, Ref<PortalPanelController>>
    {
        IsPortalActivatedConditionNode()
            : ConditionNode("portalPanelController")
        {
        }
    };
    REGISTER_NODE(IsPortalActivatedConditionNode)

    struct IsShipChargingStationChargedConditionNode : ConditionNode<IsShipChargingStationChargedCondition>
    {
    };
    REGISTER_NODE(IsShipChargingStationChargedConditionNode)

    struct IsTurretButtonActiveConditionNode : ConditionNode<IsTurretButtonActiveCondition, Ref<TurrelBtn>>
    {
        IsTurretButtonActiveConditionNode()
            : ConditionNode("button")
        {
        }
    };
    REGISTER_NODE(IsTurretButtonActiveConditionNode)

    struct IsValveOpenConditionNode : ConditionNode<IsValveOpenedCondition, Ref<DoorVertical>>
    {
        IsValveOpenConditionNode()
            : ConditionNode("valve")
        {
        }
    };
    REGISTER_NODE(IsValveOpenConditionNode)
}
