/*
 * Starts the online services and passes the result on to the attached observers. Init must finish
 * its dependency check before it stores the platform, and that pointer decides whether Attach
 * answers at once or queues the observer.
 */
#include "game/data/configuration/CloudServicesFacade.h"

Task<> CloudServicesFacade::Init()
{
    CloudPlatform& platform = CloudPlatform::Current();
    const auto tellObservers = [](const auto& observers, const auto& tell)
    {
        for (const auto& observer : std::vector(observers))
            if (observer)
                Log::Guard([&] { tell(*observer); });
    };
    if (!co_await platform.CheckDependencies())
    {
        Log::Error("the online services are not available on this device");
        tellObservers(_initObservers, [](auto& observer) { observer.OnCloudServicesMissing(); });
        co_return;
    }
    // Set before the observers are told, so that an Attach made from one of their callbacks is
    // answered at once.
    _app = &platform;
    tellObservers(_initObservers, [&](auto& observer) { observer.OnCloudServicesInit(platform); });
    platform.isAnalyticsCollected = true;
}

void CloudServicesFacade::Attach(ICloudServicesInitObserver& observer)
{
    if (_app != nullptr)
        observer.OnCloudServicesInit(*_app);
    else
        _initObservers.emplace_back(observer);
}
