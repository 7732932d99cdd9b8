#pragma once

#include "game/core/pause/TimeManager.h"
#include "game/data/storage/RegistryHolder.h"

// A power failure in play costs what came after the last pause, and a minute at most.
class RegularFlush : public Object
{
public:
    RegularFlush(RegistryHolder& registryHolder, TimeManager& timeManager)
        : _registryHolder(registryHolder)
    {
        timeManager.OnGamePause.Add(this, [this] { _registryHolder.FlushAside(); });
        Repeat();
    }

private:
    Task<> Repeat()
    {
        for (;;)
        {
            co_await RealSeconds(60);
            _registryHolder.FlushAside();
        }
    }

    RegistryHolder& _registryHolder;
};
