#pragma once

#include "engine/base/Implements.h"
#include "game/quests/engine/QuestHelper.h"

struct IConditionObserver
{
    virtual ~IConditionObserver() = default;
    virtual void Update() = 0;
};

// Something true or false about the game. It watches only while somebody observes it, and is woken by events: none asks
// every frame.
class QuestCondition : public Object
{
public:
    bool State() const { return _state.value_or(false); }
    void Attach(IConditionObserver& observer);
    void Detach(IConditionObserver& observer); // harmless for one that isn't attached
    virtual void Reset() {}

protected:
    virtual void StartTracking() = 0;
    virtual void StopTracking() = 0;
    void SetState(bool state); // tells the observers what is new, the latest first
    void SetStateWhenChanged(bool state) // a first "false" tells nobody
    {
        if (state != State())
            SetState(state);
    }

private:
    std::vector<IConditionObserver*> _observers;
    std::optional<bool> _state;
};
