/*
 * Binds the store provider and what it works with: saved records, the shop's item configuration,
 * the payout provider and its rules, and the offers. The store's constructor also asks for
 * ISoftCoinHolder, which SoftCoinInstaller binds.
 */
#include "game/shop/StoreConcreteInstaller.h"

#include "game/core/country/LocaleHolder.h"
#include "game/services/ads/PremiumHolder.h"
#include "game/shop/PayoutInfos.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/Promocodes.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/shop/ShopViewedAds.h"
#include "game/shop/StoreProviderConcrete.h"
#include "game/shop/StoreSpriteHolder.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/shop/offers/SpecialOffer.h"

void StoreConcreteInstaller::Install(Container& container)
{
    BindDataHolder<PremiumHolder, PremiumData>(container);
    BindDataHolder<ShopViewedAdsHolder, ShopViewedAds>(container);
    container.Bind<ShopViewedAdsController>().To<ShopViewedAdsController>();
    container.Bind<ShopItemsConfigHolder>().To<ShopItemsConfigHolder>();
    container.Bind<AdvertisementActivator>().To<AdvertisementActivator>();
    container.BindWithInterfaces<StoreSpriteHolder>();
    // Bound under both types because StoreProviderConcrete asks for the class itself and not for
    // the interface.
    container.Bind<IPayoutProvider, PayoutProvider>().To<PayoutProvider>();
    // StoreProviderConcrete receives these rules as one list and looks them up by their payout id.
    // A payout whose rule isn't bound here counts as one that may always be bought again.
    container.Bind<IPayoutInfo>().To<PayoutInfoSkin>();
    container.Bind<IPayoutInfo>().To<PayoutInfoHouseSkin>();
    container.Bind<IPayoutInfo>().To<PayoutInfoDisableAds>();
    container.Bind<IPayoutInfo>().To<PayoutInfoPremiumDay>();
    container.Bind<IPayoutInfo>().To<PayoutInfoBackPackSlot>();
    container.Bind<ILocaleHolder>().To<LocaleHolder>().Eager();
    container.Bind<IStoreProvider>().To<StoreProviderConcrete>().Eager();
    BindDataHolder<PromocodesSaveData>(container);
    BindDataHolder<OffersDataHolder, OffersSaveData, IResetGameProgressEvent>(container);
    container.Bind<OffersHandler>().To<OffersHandler>().Eager();
    container.Bind<SpecialOfferModel>().To<SpecialOfferModel>();
}
