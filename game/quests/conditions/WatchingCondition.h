#pragma once

#include "game/quests/engine/QuestCondition.h"

// A condition that reads one thing, a level object or a service, again whenever that tells of a change.
template <class Target>
class WatchingCondition : public QuestCondition
{
protected:
    enum Kind
    {
        Follows,
        FollowsFromTrue, // a first "false" tells nobody
        Latches // true for good at the event
    };
    using Events = std::vector<Signal<> Target::*>;

    WatchingCondition(Target* target, Events events, std::function<bool(Target&)> test, Kind kind = Follows)
        : _target(target)
        , _events(std::move(events))
        , _test(std::move(test))
        , _kind(kind)
    {
        if (target == nullptr)
            throw std::invalid_argument("there is no " + std::string(NameOf<Target>()) + " to watch");
    }
    void StartTracking() override
    {
        if (!_target)
            return;
        for (const auto event : _events)
            (_target.Get()->*event).Add(this, &WatchingCondition::OnEvent);
        Evaluate();
    }
    void StopTracking() override
    {
        if (_target)
            for (const auto event : _events)
                (_target.Get()->*event).Remove(this, &WatchingCondition::OnEvent);
    }

private:
    void OnEvent() { _kind == Latches ? SetState(true) : Evaluate(); }
    void Evaluate()
    {
        const bool state = _test(*_target);
        _kind == FollowsFromTrue ? SetStateWhenChanged(state) : SetState(state);
    }
    Ref<Target> _target;
    Events _events;
    std::function<bool(Target&)> _test;
    Kind _kind;
};
