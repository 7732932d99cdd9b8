#pragma once

#include "engine/container/Container.h"
#include "engine/platform/CloudPlatform.h"

struct ICloudServicesInitObserver
{
    virtual ~ICloudServicesInitObserver() = default;
    virtual void OnCloudServicesInit(CloudPlatform& app) = 0;
    virtual void OnCloudServicesMissing() {} // not on this device, not in this run
};

// Brings the online services up when the preloader asks for it, and tells who waits for them.
class CloudServicesFacade : public Object
{
public:
    Task<> Init();
    void Attach(ICloudServicesInitObserver& observer); // at once when the services are there
    CloudPlatform* App() const { return _app; }

private:
    CloudPlatform* _app = nullptr;
    std::vector<Ref<ICloudServicesInitObserver>> _initObservers;
};

struct CloudServicesInstaller : Object
{
    void Install(Container& container) { container.Bind<CloudServicesFacade>().To<CloudServicesFacade>().Eager(); }
};
