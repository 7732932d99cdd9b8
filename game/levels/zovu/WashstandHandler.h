#pragma once

#include "engine/scene/Component.h"

// The washstand that wants two king ducks.
class WashstandHandler : public Component
{
public:
    bool IsComplete() const { return _kingDucks == 2; }
    Signal<> OnDuckPlaced; // after each duck

protected:
    int _kingDucks = 0;
};
