/*
 * Computes one true or false from a list of conditions and passes changes on to observers and
 * neighbouring hubs. Invoke builds the calculation, from the save or from the conditions; after
 * that, Update recomputes it and CacheState acts on a changed result. Hubs form a chain:
 * StopTrackingNext travels forward through the event, while Save and StopTrackingPrevious travel
 * back through TellPrevious. Clear returns a hub to the unbuilt state, from which another Invoke
 * can build it again.
 */
#include "game/quests/engine/ConditionHub.h"

using ActionQueueExtensions::RunAction;
using QuestHelper::Contains;

ConditionHub::ConditionHub(ConditionHubAttribute attribute, const ValueIn<bool>* resetProgress,
    Ref<IConditionHubChain> previousConditionHub, const std::vector<ConditionEntity>* conditionEntities, int questId,
    std::string hubUid, ConditionHubHolder& conditionHubHolder)
    : _resetProgress(resetProgress)
    , _previousConditionHub(std::move(previousConditionHub))
    , _conditionEntities(conditionEntities)
    , _questId(questId)
    , _hubUid(std::move(hubUid))
    , _conditionHubHolder(conditionHubHolder)
    , _attribute(attribute)
    , _fromSavedState(conditionHubHolder.Contains(_questId, _hubUid))
{
    // This is how a StopTrackingNext raised by the hub before reaches this one.
    if (_previousConditionHub)
        _previousConditionHub->ConditionActionEvent().Add(this, &ConditionHub::ConditionAction);
}

void ConditionHub::Invoke()
{
    // A second Invoke on a built hub only recomputes; an unchanged result then tells nobody.
    if (_stateCulc == nullptr)
        Build();
    CacheState();
}

void ConditionHub::Build()
{
    // Forgets the result of an earlier run, so that CacheState reports the first one of this run
    // even if it is the same.
    _state.reset();
    if (_fromSavedState)
    {
        // Whether a result was saved is decided once, in the constructor; such a hub attaches to
        // no condition.
        _stateCulc = [this] { return _conditionHubHolder.GetData(_questId, _hubUid); };
        return;
    }
    std::vector<std::function<bool(bool)>> steps;
    _attached.clear();
    for (const ConditionEntity& entity : *_conditionEntities)
    {
        Ref<QuestCondition> condition;
        Log::Guard([&] { condition = entity.Condition->Get(); });
        if (!condition)
        {
            Log::Error("condition hub " + _hubUid + " goes on without \"" + entity.name + "\", which has no condition");
            continue;
        }
        steps.push_back(QuestHelper::CompletedFunc(*condition, entity.Sign->Get()));
        if (_resetProgress->Get())
            condition->Reset();
        _attached.push_back(condition);
    }
    // Set before the loop, so that a detach asked for while attaching isn't ignored.
    _isAttached = true;
    for (const Ref<QuestCondition>& condition : _attached)
        Log::Guard([&] { condition->Attach(*this); });
    // Assigned last: an Update that arrives during the attaching finds no calculation and does
    // nothing, and Invoke computes the result afterwards.
    _stateCulc = [steps]
    {
        // Folds from left to right without precedence: A, then Or B, then And C gives (A or B) and
        // C. Without steps the result is false.
        bool result = false;
        for (const auto& step : steps)
            result = step(result);
        return result;
    };
}

void ConditionHub::Update()
{
    if (_stateCulc != nullptr)
        CacheState();
}

void ConditionHub::CacheState()
{
    const bool state = _stateCulc();
    if (_state == state)
        return;
    // The hubs behind must stop before the new result is told, as they were started by the old
    // one.
    _conditionActionEvent.Raise(HubActionAttribute::StopTrackingNext);
    _state = state;
    FixedHandle(state);
    Notify(state);
}

void ConditionHub::FixedHandle(bool state)
{
    // A saved hub has no conditions to detach from, and its result is already stored.
    if (_fromSavedState)
        return;
    // With SaveOnTrue, a false result leaves the conditions attached; the first true one is stored
    // and ends the tracking here and in the hubs before.
    if (Contains(_attribute, state ? ConditionHubAttribute::SaveOnTrue : ConditionHubAttribute::SaveOnFalse))
    {
        SaveState();
        TellPrevious(HubActionAttribute::Save | HubActionAttribute::StopTrackingPrevious);
        DetachFromConditions();
    }
    else if (Contains(_attribute, state ? ConditionHubAttribute::FixedOnTrue : ConditionHubAttribute::FixedOnFalse))
    {
        TellPrevious(HubActionAttribute::StopTrackingPrevious);
        DetachFromConditions();
    }
}

void ConditionHub::SaveState() { _conditionHubHolder.SetData(_questId, _hubUid, *_state); }

void ConditionHub::TellPrevious(HubActionAttribute action)
{
    if (_previousConditionHub)
        _previousConditionHub->ConditionAction(action);
}

void ConditionHub::DetachFromConditions()
{
    // Clears the flag first, so repeated or nested calls detach only once.
    if (!std::exchange(_isAttached, false))
        return;
    // Works on a copy, so a change to the list during Detach can't disturb the loop.
    for (const Ref<QuestCondition>& condition : std::vector(_attached))
        if (condition)
            condition->Detach(*this);
}

void ConditionHub::ConditionAction(HubActionAttribute action)
{
    // When hub C saves, B before it stores its own result and passes Save on to A; only then does
    // B stop and tell A to stop as well. A hub that never had a result stores nothing.
    if (Contains(action, HubActionAttribute::Save) && _state.has_value())
    {
        SaveState();
        TellPrevious(HubActionAttribute::Save);
    }
    if (Contains(action, HubActionAttribute::StopTrackingPrevious))
    {
        DetachFromConditions();
        TellPrevious(HubActionAttribute::StopTrackingPrevious);
        Clear();
    }
    if (Contains(action, HubActionAttribute::StopTrackingNext))
    {
        DetachFromConditions();
        _conditionActionEvent.Raise(HubActionAttribute::StopTrackingNext);
        Clear();
    }
}

void ConditionHub::Clear()
{
    _stateCulc = nullptr; // the result stays: a hub further on may still have it saved
    // An empty state tells observers that there is no result any more. They are dropped afterwards
    // and must attach again for the next run.
    Notify({});
    RunAction(*this, [this] { _stateObservers.clear(); });
}

void ConditionHub::OnDeSpawn()
{
    DetachFromConditions();
    if (_stateCulc != nullptr)
        Clear();
}

void ConditionHub::Notify(std::optional<bool> state)
{
    RunAction(*this,
        [this, state]
        {
            // Last attached, first told; the copy allows observers to come and go meanwhile.
            const std::vector<IConditionHubStateObserver*> observers(_stateObservers.rbegin(), _stateObservers.rend());
            for (IConditionHubStateObserver* observer : observers)
                observer->HubStateHandle(state);
        });
}

void ConditionHub::Attach(IConditionHubStateObserver& observer)
{
    // The result of now: a later one is told by its own notification.
    RunAction(*this,
        [this, &observer, state = _stateCulc == nullptr ? std::optional<bool>() : _state]
        {
            // Attaching twice has no effect and doesn't repeat the state.
            if (std::find(_stateObservers.begin(), _stateObservers.end(), &observer) != _stateObservers.end())
                return;
            _stateObservers.push_back(&observer);
            observer.HubStateHandle(state);
        });
}

void ConditionHub::DeAttach(IConditionHubStateObserver& observer)
{
    RunAction(*this, [this, &observer] { std::erase(_stateObservers, &observer); });
}
