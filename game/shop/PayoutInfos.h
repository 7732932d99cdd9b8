#pragma once

#include "engine/base/Implements.h"
#include "game/data/configuration/ProductPayout.h"

class AdvertisementActivator;
class HouseSkinSavesHolder;
class InventoryDataHolder;
class PremiumHolder;
class SkinsController;

// Says whether a product with such a payout may still be bought. One for each kind that one can have only once.
struct IPayoutInfo
{
    virtual ~IPayoutInfo() = default;
    virtual ::PayoutId PayoutId() const = 0;
    virtual bool IsBuyAllowed(const ProductPayout& payout) const = 0;
};

class PayoutInfoSkin : public Implements<IPayoutInfo>
{
public:
    explicit PayoutInfoSkin(SkinsController& skinsController)
        : _skinsController(skinsController)
    {
    }
    ::PayoutId PayoutId() const override { return ::PayoutId::Skin; }
    bool IsBuyAllowed(const ProductPayout& payout) const override;

private:
    SkinsController& _skinsController;
};

class PayoutInfoHouseSkin : public Implements<IPayoutInfo>
{
public:
    explicit PayoutInfoHouseSkin(HouseSkinSavesHolder& houseSkinSavesHolder)
        : _houseSkinSavesHolder(houseSkinSavesHolder)
    {
    }
    ::PayoutId PayoutId() const override { return ::PayoutId::HouseSkin; }
    bool IsBuyAllowed(const ProductPayout& payout) const override;

private:
    HouseSkinSavesHolder& _houseSkinSavesHolder;
};

class PayoutInfoDisableAds : public Implements<IPayoutInfo>
{
public:
    explicit PayoutInfoDisableAds(AdvertisementActivator& advertisementManager)
        : _advertisementManager(advertisementManager)
    {
    }
    ::PayoutId PayoutId() const override { return ::PayoutId::DisableAds; }
    bool IsBuyAllowed(const ProductPayout& payout) const override;

private:
    AdvertisementActivator& _advertisementManager;
};

class PayoutInfoPremiumDay : public Implements<IPayoutInfo>
{
public:
    explicit PayoutInfoPremiumDay(PremiumHolder& premiumHolder)
        : _premiumHolder(premiumHolder)
    {
    }
    ::PayoutId PayoutId() const override { return ::PayoutId::PremiumDay; }
    bool IsBuyAllowed(const ProductPayout& payout) const override;

private:
    PremiumHolder& _premiumHolder;
};

class PayoutInfoBackPackSlot : public Implements<IPayoutInfo>
{
public:
    explicit PayoutInfoBackPackSlot(InventoryDataHolder& inventoryDataHolder)
        : _inventoryDataHolder(inventoryDataHolder)
    {
    }
    ::PayoutId PayoutId() const override { return ::PayoutId::BackPackSlot; }
    bool IsBuyAllowed(const ProductPayout& payout) const override;

private:
    InventoryDataHolder& _inventoryDataHolder;
};
