#pragma once

#include "game/core/pause/ActionQueue.h"
#include "game/quests/engine/ConditionHubHolder.h"
#include "game/quests/engine/QuestCondition.h"

// One entry of a hub: its ports on the node.
struct ConditionEntity
{
    std::string name;
    ValueIn<ConditionSign>* Sign = nullptr;
    ValueIn<Ref<QuestCondition>>* Condition = nullptr;
};

class ConditionHub;

// Stands for its hub behind the output that leaves it on: the hubs there hear it, but can't stop it.
class AlwaysOnChainWrapper : public Implements<IConditionHubChain>
{
public:
    explicit AlwaysOnChainWrapper(IConditionHubChain& conditionHubChain)
        : _conditionHubChain(conditionHubChain)
    {
    }
    ConditionHubAttribute Attribute() const override { return _conditionHubChain.Attribute(); }
    bool FromSavedState() const override { return _conditionHubChain.FromSavedState(); }
    Signal<HubActionAttribute>& ConditionActionEvent() override { return _conditionHubChain.ConditionActionEvent(); }
    void Attach(IConditionHubStateObserver& observer) override { _conditionHubChain.Attach(observer); }
    void DeAttach(IConditionHubStateObserver& observer) override { _conditionHubChain.DeAttach(observer); }
    void ConditionAction(HubActionAttribute) override {}

private:
    IConditionHubChain& _conditionHubChain;
};

// Folds conditions into one result and tells its observers whenever that changes. It is built by Invoke and cleared by
// the hubs around it; a saved result needs no conditions.
class ConditionHub : public Implements<IConditionHubChain, IConditionObserver, IActionQueue>
{
public:
    ConditionHub(ConditionHubAttribute attribute, const ValueIn<bool>* resetProgress,
        Ref<IConditionHubChain> previousConditionHub, const std::vector<ConditionEntity>* conditionEntities,
        int questId, std::string hubUid, ConditionHubHolder& conditionHubHolder);

    void Invoke();
    void OnDeSpawn(); // its graph stops
    void Update() override; // a condition has changed

    ConditionHubAttribute Attribute() const override { return _attribute; }
    bool FromSavedState() const override { return _fromSavedState; }
    Signal<HubActionAttribute>& ConditionActionEvent() override { return _conditionActionEvent; }
    void Attach(IConditionHubStateObserver& observer) override;
    void DeAttach(IConditionHubStateObserver& observer) override;
    void ConditionAction(HubActionAttribute action) override;
    void QueueCompleted() override {}

    AlwaysOnChainWrapper AlwaysOn{*this};

private:
    void Build();
    void CacheState();
    void FixedHandle(bool state);
    void SaveState();
    void TellPrevious(HubActionAttribute action);
    void DetachFromConditions();
    void Clear();
    void Notify(std::optional<bool> state);

    std::function<bool()> _stateCulc; // none while the hub isn't built
    std::optional<bool> _state;
    bool _isAttached = false;
    const ValueIn<bool>* _resetProgress;
    Ref<IConditionHubChain> _previousConditionHub;
    const std::vector<ConditionEntity>* _conditionEntities;
    std::vector<Ref<QuestCondition>> _attached;
    int _questId;
    std::string _hubUid;
    ConditionHubHolder& _conditionHubHolder;
    std::vector<IConditionHubStateObserver*> _stateObservers;
    ConditionHubAttribute _attribute;
    Signal<HubActionAttribute> _conditionActionEvent;
    bool _fromSavedState;
};
