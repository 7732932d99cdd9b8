/*
 * Builds the advert facade in a container of its own, on an internet, a locale, a configuration
 * and an advert platform that a test can switch. Tests change these members directly, call
 * Arrive() when the configuration has changed, and use Pass() to let the frames run in which
 * answers and time limits take effect.
 */
#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/services/ads/AdsValidator.h"
#include "game/services/analytics/AnalyticProvider.h"
#include "tests/Story.h"
#include "tests/game/data/SaveFolder.h"

// The advert facade with what it stands on, and an advert service of its own.
struct Adverts : testing::Test
{
    struct Internet : Implements<IInternetStatus>
    {
        bool HasInternet() const override { return isOnline; }
        bool isOnline = true;
    };
    // Knows nothing about the player's place. The getters return references, hence the one empty
    // member that they share.
    struct Place : Implements<ILocaleHolder>
    {
        const std::optional<std::string>& CountryCode() const override { return none; }
        const std::optional<std::string>& ContinentName() const override { return none; }
        const std::optional<std::string>& TimeZone() const override { return none; }
        void Init() override {}
        std::optional<std::string> none;
    };
    struct Configuration : ZelkGroup::Configs::ConfigHolderBase
    {
        // Answers every key with the adverts as they are at that moment. What was read earlier
        // stays in use until Arrive() clears it.
        std::string GetJsonInternal(const std::string&) override { return Records::ToText(adverts); }
        void Arrive() { Clear(); } // the values have come, or changed
        AdsConfig adverts;
    };

    Adverts()
    {
        configuration.adverts.correctParseMarker = true;
        // Tests count on these numbers: a place that has paid rests for 100 seconds, and a
        // greeting waits for 3.
        configuration.adverts.adsWatchCountDownSec = 100;
        configuration.adverts.showInterstitial = configuration.adverts.showBanner = true;
        configuration.adverts.showAppOpenAd = configuration.adverts.showAppReturnAd = true;
        configuration.adverts.appReturnAdsEnabled = true;
        configuration.adverts.appOpenShowTimeout = 3;
        configuration.adverts.analyticsEnabled = true;
        // The manager was resolved before this body began, so whatever it may have read until then
        // is dropped.
        configuration.Arrive();
    }
    ~Adverts() override
    {
        // The container ends first, while the platform and the other instances lent to it still
        // stand.
        run.container.End();
        platform.Vanish();
    }
    void Pass(int seconds)
    {
        // Five steps of 0.2 make a second, so Pass(3) runs 15 frames.
        for (int i = 0; i < seconds * 5; ++i)
            run.loop.Step(0.2);
    }
    template <class T>
    T& Get()
    {
        return run.container.Resolve<T>();
    }

    // The order of the members counts: the installer of run binds those above it by reference, and
    // manager is resolved from run.
    SaveFolder folder;
    AdvertPlatform platform;
    Internet internet;
    Place place;
    Configuration configuration;
    SaveRun run{[this](Container& container)
        {
            container.Bind<RegistryHolder, IHoldersRegistry>().To<RegistryHolder>();
            BindDataHolder<ActualTimeDataHolder, ActualTimeData>(container);
            BindDataHolder<SessionDataHolder, SessionData>(container);
            BindDataHolder<PremiumHolder, PremiumData>(container);
            container.Bind<IInternetStatus>().Instance(internet);
            container.Bind<ILocaleHolder>().Instance(place);
            container.Bind<ActualTime>().To<ActualTime>();
            container.Bind<TimeHelper>().To<TimeHelper>();
            container.Bind<ZelkGroup::Configs::IConfigHolder>().Instance(configuration);
            container.Bind<AdvertPlatform>().Instance(platform);
            container.Bind<AnalyticProvider>().To<AnalyticProvider>();
            container.Bind<IAdsValidator>().To<AdsValidator>();
            container.Bind<AdMediationManager, IAdvertisementHandler>().To<AdMediationManager>();
        }};
    AdMediationManager& manager = Get<AdMediationManager>();
};
