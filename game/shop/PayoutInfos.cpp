#include "game/shop/PayoutInfos.h"

#include "game/inventory/InventoryDataHolder.h"
#include "game/services/ads/PremiumHolder.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"

bool PayoutInfoSkin::IsBuyAllowed(const ProductPayout& payout) const
{
    return _skinsController.IsSkinLocked(payout.name);
}

bool PayoutInfoHouseSkin::IsBuyAllowed(const ProductPayout& payout) const
{
    return !_houseSkinSavesHolder.IsSkinBought(payout.name);
}

bool PayoutInfoDisableAds::IsBuyAllowed(const ProductPayout&) const { return !_advertisementManager.IsAdsDisabled(); }

bool PayoutInfoPremiumDay::IsBuyAllowed(const ProductPayout&) const { return !_premiumHolder.NoAds(); }

bool PayoutInfoBackPackSlot::IsBuyAllowed(const ProductPayout& payout) const
{
    BackpackSlotProductId slot{};
    return Records::EnumFromText(payout.name, slot) && !_inventoryDataHolder.HasSlot(slot);
}
