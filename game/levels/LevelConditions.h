#pragma once

#include "game/level/doors/DoorBase.h"
#include "game/level/doors/DoorVertical.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockBase.h"
#include "game/level/props/BrokenGlass.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/levels/earth/basement/AlienKeyButtonActivationPanel.h"
#include "game/levels/earth/basement/PortalPanel.h"
#include "game/levels/earth/basement/TurrelBtn.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "game/levels/zovu/WashstandHandler.h"
#include "game/quests/conditions/WatchingCondition.h"

// A level object that a quest waits for.
struct IQuestActivatingObject
{
    virtual ~IQuestActivatingObject() = default;
    virtual bool IsActivated() const = 0;
    Signal<> OnStateChange;
};

// Conditions of what stands in the level. Each refuses a target that has nothing to watch.

struct IsAlienKeyActivatedCondition : WatchingCondition<AlienKeyButtonActivationPanel>
{
    explicit IsAlienKeyActivatedCondition(Ref<AlienKeyButtonActivationPanel> activationPanel);
};
struct IsCorrectDucksPlacedCondition : WatchingCondition<WashstandHandler>
{
    explicit IsCorrectDucksPlacedCondition(Ref<WashstandHandler> target);
};
struct IsDoorOpenedCondition : WatchingCondition<DoorBase> // also when nobody touched it: a quest may have opened it
{
    explicit IsDoorOpenedCondition(Ref<SceneObject> door);
};
struct IsGlassBrokenCondition : WatchingCondition<BrokenGlass>
{
    explicit IsGlassBrokenCondition(Ref<BrokenGlass> target);
};
struct IsInteractableFlowHasStateCondition : WatchingCondition<InteractableFlow>
{
    IsInteractableFlowHasStateCondition(Ref<SceneObject> target, std::string conditionState);
};
struct IsLockOpenCondition : WatchingCondition<LockBase>
{
    explicit IsLockOpenCondition(Ref<LockBase> target);
};
struct IsObjectActivatedCondition : WatchingCondition<IQuestActivatingObject>
{
    explicit IsObjectActivatedCondition(Ref<SceneObject> target);
};
struct IsPortalActivatedCondition : WatchingCondition<PortalPanelController>
{
    explicit IsPortalActivatedCondition(Ref<PortalPanelController> portalPanelController);
};
struct IsShipChargingStationChargedCondition : WatchingCondition<ShipChargingStationDataHolder>
{
    explicit IsShipChargingStationChargedCondition(ShipChargingStationDataHolder& shipChargingStationDataHolder);
};
struct IsTurretButtonActiveCondition : WatchingCondition<TurrelBtn>
{
    explicit IsTurretButtonActiveCondition(Ref<TurrelBtn> button);
};
struct IsValveOpenedCondition : WatchingCondition<DoorVertical> // true while the gate is down
{
    explicit IsValveOpenedCondition(Ref<DoorVertical> valve);
};
struct IsEntityInTriggerCondition : WatchingCondition<CollisionProvider>
{
    IsEntityInTriggerCondition(Ref<CollisionProvider> collisionProvider, Ref<SceneObject> entity);
};

// Somebody has used the thing. As a trigger it is true for one frame at each use.
class IsInteractedCondition : public QuestCondition
{
public:
    IsInteractedCondition(Ref<SceneObject> target, bool isTrigger);

protected:
    void StartTracking() override;
    void StopTracking() override;

private:
    void OnInteracted();
    Task<> ReleaseTrigger();
    Ref<IInteractable> _target;
    bool _isTrigger;
};
