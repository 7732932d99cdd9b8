#pragma once

// The store behind the shop.
struct IStoreProvider
{
    virtual ~IStoreProvider() = default;
    virtual bool IsInit() const = 0; // ready to sell
};
