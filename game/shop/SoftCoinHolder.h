/*
 * Holds the saved gem count and offers one interface for counting and spending the coins products
 * are priced in. Callers hand ISoftCoinHolder a sale type or a product, and SoftCoinHolder passes
 * it on to the apples or the gems.
 */
#pragma once

#include "game/data/DataHolder.h"
#include "game/shop/ProductConcrete.h"

class AnalyticProvider;
struct IApplesHolder;

struct Gems
{
    int count = 0;
    bool operator==(const Gems&) const = default;
};
BOOST_DESCRIBE_STRUCT(Gems, (), (count))

class GemsHolder : public Extends<DataHolder<Gems>>
{
public:
    using Extends::Extends;
    // Has to come before a gem change that names a product, as such a change is published through
    // this pointer.
    void Inject(AnalyticProvider& analyticProvider) { _analyticProvider = &analyticProvider; }

    int GemsCount() { return Data().count; }
    void AddGems(int value, const ProductConcrete* product = nullptr);
    void ReduceGems(int value, const ProductConcrete* product = nullptr); // ends at 0

    Signal<> GemsChangeEvent;
    // They carry the amount asked for, which can exceed the real change where the count is capped
    // or ends at 0.
    Signal<int> GemsAddEvent, GemsReduceEvent;

private:
    AnalyticProvider* _analyticProvider = nullptr;
};

// What products are paid with.
struct ISoftCoinHolder
{
    virtual ~ISoftCoinHolder() = default;
    virtual int CoinCount(SaleType coinType) = 0; // throws for what isn't paid in coins
    virtual void Pay(const ProductConcrete& product) = 0; // nothing for an advert
};

class SoftCoinHolder : public Implements<ISoftCoinHolder>
{
public:
    SoftCoinHolder(IApplesHolder& applesHolder, GemsHolder& gemsHolder)
        : _applesHolder(applesHolder)
        , _gemsHolder(gemsHolder)
    {
    }
    int CoinCount(SaleType coinType) override;
    void Pay(const ProductConcrete& product) override;

private:
    IApplesHolder& _applesHolder;
    GemsHolder& _gemsHolder;
};
