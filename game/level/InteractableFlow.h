#pragma once

#include "engine/scene/Component.h"

// A thing with named states, which those who use it and quests may change.
class InteractableFlow : public Component
{
public:
    void OnStart() override { OnStateChange.Raise(); } // the authored state holds from here on
    const std::string& State() const { return _state; }
    void SetState(std::string state)
    {
        _state = std::move(state);
        OnStateChange.Raise();
    }
    Signal<> OnStateChange; // at every set

private:
    std::string _state;
    BOOST_DESCRIBE_CLASS(InteractableFlow, (), (), (), (_state))
};
