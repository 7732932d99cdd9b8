#pragma once

// Knows whether today's reward still waits.
struct IDailyBonusShower
{
    virtual ~IDailyBonusShower() = default;
    virtual bool CanShowOnceBySession() const = 0; // can be claimed, and wasn't in this run
};
