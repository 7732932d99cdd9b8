#pragma once

class WorldItem;

// Hit by a flying object that is faster than 4 units per second.
struct IWorldItemDamageable
{
    virtual ~IWorldItemDamageable() = default;
    virtual void HandleWorldItemHit(WorldItem& item) = 0;
};
