#include "game/shop/StoreConcreteInstaller.h"

#include "game/core/country/LocaleHolder.h"
#include "game/services/ads/PremiumHolder.h"
#include "game/shop/PayoutInfos.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/StoreProviderConcrete.h"
#include "game/shop/StoreSpriteHolder.h"

void StoreConcreteInstaller::Install(Container& container)
{
    BindDataHolder<PremiumHolder, PremiumData>(container);
    container.Bind<AdvertisementActivator>().To<AdvertisementActivator>();
    container.BindWithInterfaces<StoreSpriteHolder>();
    container.Bind<IPayoutProvider, PayoutProvider>().To<PayoutProvider>();
    container.Bind<IPayoutInfo>().To<PayoutInfoSkin>();
    container.Bind<IPayoutInfo>().To<PayoutInfoHouseSkin>();
    container.Bind<IPayoutInfo>().To<PayoutInfoDisableAds>();
    container.Bind<IPayoutInfo>().To<PayoutInfoPremiumDay>();
    container.Bind<IPayoutInfo>().To<PayoutInfoBackPackSlot>();
    container.Bind<ILocaleHolder>().To<LocaleHolder>().Eager();
    container.Bind<IStoreProvider>().To<StoreProviderConcrete>().Eager();
}
