#pragma once

#include "engine/base/Signal.h"

// The store behind the shop.
struct IStoreProvider
{
    virtual ~IStoreProvider() = default;
    virtual bool IsInit() const = 0; // ready to sell

    Signal<> NotEnoughApples; // a purchase was refused for want of them
};
