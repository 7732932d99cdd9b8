#include "game/data/records/ApplesHolder.h"

using Analytics::ResourceCurrency;

void ApplesHolder::AddGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId)
{
    Add(value);
    _analyticProvider.GetEvent<IEventSourceItemResourceAe>().Publish(ResourceCurrency::Apples, value, itemType, itemId);
}

void ApplesHolder::AddGoldenApples(int value, const ProductConcrete* product)
{
    Add(value);
    if (product != nullptr)
        _analyticProvider.GetEvent<IEventSourceProductResourceAe>().Publish(ResourceCurrency::Apples, value, product);
    else
        _analyticProvider.GetEvent<IEventSourceSpecialOfferResourceAe>().Publish(ResourceCurrency::Apples, value);
}

void ApplesHolder::AddGoldenApples(int value, SkinRarity itemId)
{
    Add(value);
    _analyticProvider.GetEvent<IEventSourceSkinboxResourceAe>().Publish(ResourceCurrency::Apples, value, itemId);
}

void ApplesHolder::ReduceGoldenApples(int value, Analytics::ItemType itemType, Analytics::ItemId itemId)
{
    _analyticProvider.GetEvent<IEventSinkItemResourceAe>().Publish(ResourceCurrency::Apples, value, itemType, itemId);
    Reduce(value);
}

void ApplesHolder::ReduceGoldenApples(int value, const ProductConcrete& product)
{
    _analyticProvider.GetEvent<IEventSinkProductResourceAe>().Publish(ResourceCurrency::Apples, value, &product);
    Reduce(value);
}

// A listener that fails ends neither the purchase nor the gift that the apples belong to.
void ApplesHolder::Tell(const Signal<int>& change, int value)
{
    const auto guard = [](const auto& call) { Log::Guard(call); };
    OnApplesChange.RaiseEach(guard);
    change.RaiseEach(guard, value);
}

void ApplesHolder::Add(int value)
{
    _protectedDataHolder.AddApples(value);
    Tell(OnApplesAdd, value);
}

void ApplesHolder::Reduce(int value)
{
    _protectedDataHolder.AddApples(-value);
    Tell(OnApplesReduce, value);
}
