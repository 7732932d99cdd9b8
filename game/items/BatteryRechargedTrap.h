#pragma once

#include "game/items/BackpackItem.h"

// Base of the traps that a battery charges again.
class BatteryRechargedTrap : public Extends<BackpackItem>
{
public:
    virtual void Recharge() = 0;
};
