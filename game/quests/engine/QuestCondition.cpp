/*
 * Keeps a condition's observers and its last known state, and tracks only between the first Attach
 * and the last Detach.
 */
#include "game/quests/engine/QuestCondition.h"

void QuestCondition::Attach(IConditionObserver& observer)
{
    if (std::find(_observers.begin(), _observers.end(), &observer) != _observers.end())
        return;
    _observers.push_back(&observer);
    if (_observers.size() == 1)
        StartTracking();
    else
        observer.Update();
}

void QuestCondition::Detach(IConditionObserver& observer)
{
    const auto found = std::find(_observers.begin(), _observers.end(), &observer);
    if (found == _observers.end())
        return;
    _observers.erase(found);
    if (_observers.empty())
        StopTracking();
}

void QuestCondition::SetState(bool state)
{
    // An empty _state equals neither value, so even a first false gets past this check.
    if (_state == state)
        return;
    _state = state;
    // Copied, since an Update may change _observers: A, B, C is told as C, B, A.
    const std::vector<IConditionObserver*> observers(_observers.rbegin(), _observers.rend());
    for (IConditionObserver* observer : observers) // one may detach another
        if (std::find(_observers.begin(), _observers.end(), observer) != _observers.end())
            observer->Update();
}
