#pragma once

#include "game/data/records/ProtectedDataHolder.h"
#include "game/services/analytics/ResourceEvents.h"

// The game's soft currency. Who charges compares the balance with the price first: nothing is refused here, a balance
// ends at 0.
struct IApplesHolder
{
    virtual ~IApplesHolder() = default;
    virtual void AddGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId) = 0;
    virtual void AddGoldenApples(int value, const ProductConcrete* product) = 0; // null: a special offer
    virtual void AddGoldenApples(int value, SkinRarity itemId) = 0; // for a sold skin
    virtual int GetGoldenApplesCount() = 0;
    virtual void ReduceGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId) = 0;
    virtual void ReduceGoldenApples(int value, const ProductConcrete& product) = 0;

    Signal<> OnApplesChange;
    Signal<int> OnApplesAdd, OnApplesReduce; // the amount that was asked for
};

// Keeps the balance in the protected record and tells analytics of each change.
class ApplesHolder : public Implements<IApplesHolder>
{
public:
    ApplesHolder(ProtectedDataHolder& protectedDataHolder, AnalyticProvider& analyticProvider)
        : _protectedDataHolder(protectedDataHolder)
        , _analyticProvider(analyticProvider)
    {
    }
    void AddGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId) override;
    void AddGoldenApples(int value, const ProductConcrete* product) override;
    void AddGoldenApples(int value, SkinRarity itemId) override;
    int GetGoldenApplesCount() override { return _protectedDataHolder.GetApples(); }
    void ReduceGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId) override;
    void ReduceGoldenApples(int value, const ProductConcrete& product) override;

private:
    void Add(int value);
    void Reduce(int value);
    void Tell(const Signal<int>& change, int value);

    ProtectedDataHolder& _protectedDataHolder;
    AnalyticProvider& _analyticProvider;
};
