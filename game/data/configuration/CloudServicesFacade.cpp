#include "game/data/configuration/CloudServicesFacade.h"

Task<> CloudServicesFacade::Init()
{
    CloudPlatform& platform = CloudPlatform::Current();
    if (!co_await platform.CheckDependencies())
    {
        Log::Error("the online services are not available on this device");
        co_return;
    }
    _app = &platform;
    for (const auto& observer : std::vector(_initObservers))
        if (observer)
            Log::Guard([&] { observer->OnCloudServicesInit(platform); });
    platform.isAnalyticsCollected = true;
}

void CloudServicesFacade::Attach(ICloudServicesInitObserver& observer)
{
    if (_app != nullptr)
        observer.OnCloudServicesInit(*_app);
    else
        _initObservers.emplace_back(observer);
}
