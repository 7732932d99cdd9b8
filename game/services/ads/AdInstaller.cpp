/*
 * Tells the container how to supply the advert services, with the picture and the mediation
 * manager marked as eager.
 */
#include "game/services/ads/AdInstaller.h"

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/services/ads/AdsValidator.h"
#include "game/services/ads/AdvertPicture.h"
#include "game/services/ads/RewardedAdvert.h"

void AdInstaller::Install(Container& container)
{
    container.Bind<AdvertPlatform>().Instance(AdvertPlatform::Current());
    container.Bind<AdvertPicture>().To<AdvertPicture>().Eager();
    container.Bind<IAdsValidator>().To<AdsValidator>();
    // Bound under both the class and the interface, so that users can ask for either.
    container.Bind<AdMediationManager, IAdvertisementHandler>().To<AdMediationManager>().Eager();
    container.Bind<RewardedAdvert>().To<RewardedAdvert>();
}
