#pragma once

#include "engine/base/Implements.h"
#include "game/shop/ProductConcrete.h"
#include "game/skins/boxes/SellSimilarSkinsPopupData.h"

class AdvertisementActivator;
class CitySkinDataHolder;
class CitySkinProductHolder;
class HouseSkinSavesHolder;
class HouseSkinSettingsSO;
class InventoryHandler;
class PremiumHolder;
class RegistryHolder;
class SkinsController;
struct IApplesHolder;
struct IInventoryProvider;

// Credits what products, quests and bonuses pay out, for the whole run. A skin among them that he has already is sold
// in front of him: nobody else needs to look. What can't be credited is logged, and the rest is given.
//
// Whoever gives something away sets his mark ("given") right before, in the same call: both reach the disk together.
struct IPayoutProvider
{
    virtual ~IPayoutProvider() = default;
    virtual void GivePayout(const std::string& source, const std::vector<ProductPayout>& payouts) = 0;
};

class PayoutProvider : public Implements<IPayoutProvider>
{
public:
    PayoutProvider(IApplesHolder& applesHolder, AdvertisementActivator& advertisementActivator,
        PremiumHolder& premiumHolder, InventoryHandler& inventoryHandler, IInventoryProvider& inventoryProvider,
        HouseSkinSettingsSO& houseSkinSettings, HouseSkinSavesHolder& houseSkinSavesHolder,
        SkinsController& skinsController, CitySkinProductHolder& citySkinProductHolder,
        CitySkinDataHolder& citySkinDataHolder, RegistryHolder& registryHolder);

    void GivePayout(const std::string& source, const std::vector<ProductPayout>& payouts) override;
    // Bought: skins that he has already turn into apples at once. The answer names them.
    SellSimilarSkinsPopupData GiveProduct(const ProductConcrete& product);
    bool CanCredit(const ProductPayout& payout) const; // it names something that there is
    static bool IsPossible(const ProductPayout& payout); // without a look at which skins there are

private:
    void Give(const std::string& source, const std::vector<ProductPayout>& payouts, const ProductConcrete* product);
    void Credit(const std::string& source, const ProductPayout& payout, const ProductConcrete* product);
    void SellBack(const std::string& id, int price, const ProductConcrete& product);
    void CreditSkin(const std::string& source, const std::string& id, const ProductConcrete* product);
    void CreditHouseSkin(const std::string& source, const std::string& id, const ProductConcrete* product);

    IApplesHolder& _applesHolder;
    AdvertisementActivator& _advertisementActivator;
    PremiumHolder& _premiumHolder;
    InventoryHandler& _inventoryHandler;
    IInventoryProvider& _inventoryProvider;
    HouseSkinSettingsSO& _houseSkinSettings;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    SkinsController& _skinsController;
    CitySkinProductHolder& _citySkinProductHolder;
    CitySkinDataHolder& _citySkinDataHolder;
    RegistryHolder& _registryHolder;
    SellSimilarSkinsPopupData _soldBack; // of the product that is being credited
};
