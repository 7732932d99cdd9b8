/*
 * Changes the gem count and pays products in the currency that their sale type names.
 * SoftCoinHolder chooses between apples and gems, and GemsHolder changes its data before it raises
 * its signals, so listeners read the new count.
 */
#include "game/shop/SoftCoinHolder.h"

#include "game/data/records/ApplesHolder.h"

using Analytics::ResourceCurrency;

void GemsHolder::AddGems(int value, const ProductConcrete* product)
{
    int& count = Data().count;
    // Added in 64 bits and capped, so a large gift can't wrap round to a negative count.
    count = int(std::min<std::int64_t>(std::int64_t(count) + value, std::numeric_limits<int>::max()));
    if (product != nullptr)
        _analyticProvider->GetEvent<IEventSourceProductResourceAe>().Publish(ResourceCurrency::Gems, value, product);
    GemsAddEvent.Raise(value);
    GemsChangeEvent.Raise();
}

void GemsHolder::ReduceGems(int value, const ProductConcrete* product)
{
    if (product != nullptr)
        _analyticProvider->GetEvent<IEventSinkProductResourceAe>().Publish(ResourceCurrency::Gems, value, product);
    // 5 gems less 8 leave 0, while the event below still reports 8. Whether the price can be met
    // is checked earlier, in StoreProviderConcrete::Purchase.
    Data().count = std::max(0, Data().count - value);
    GemsReduceEvent.Raise(value);
    GemsChangeEvent.Raise();
}

static std::invalid_argument NoCoin(SaleType type)
{
    return std::invalid_argument("The currency type " + Records::EnumToText(type) + " is not supported.");
}

int SoftCoinHolder::CoinCount(SaleType coinType)
{
    if (coinType == SaleType::Apples)
        return _applesHolder.GetGoldenApplesCount();
    if (coinType == SaleType::Gems)
        return _gemsHolder.GemsCount();
    throw NoCoin(coinType);
}

void SoftCoinHolder::Pay(const ProductConcrete& product)
{
    switch (product.saleType)
    {
        case SaleType::Apples:
            // A product that costs no apples leaves their holder untouched.
            if (product.price > 0)
                _applesHolder.ReduceGoldenApples(product.price, product);
            return;
        case SaleType::Gems:
            return _gemsHolder.ReduceGems(product.price, &product);
        // The advert was the payment, so no coins move.
        case SaleType::ForAds:
            return;
        case SaleType::None:
            throw NoCoin(product.saleType);
    }
}
