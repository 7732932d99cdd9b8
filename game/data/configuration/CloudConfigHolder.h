#pragma once

#include "game/data/configuration/CloudServicesFacade.h"
#include "game/data/configuration/ConfigHolderBase.h"

// Remote values from the online services. Whatever becomes of them, the holder is initialised after a time limit at the
// latest, and local texts serve.
class CloudConfigHolder : public Extends<ZelkGroup::Configs::ConfigHolderBase, ICloudServicesInitObserver>
{
public:
    explicit CloudConfigHolder(CloudServicesFacade& cloudServicesFacade);
    void Inject() { Init(); }

    void OnCloudServicesInit(CloudPlatform& app) override;
    void OnCloudServicesMissing() override { Clear(); }

private:
    Task<> Init();
    Task<> GiveUpWaiting();
    Task<> Fetch();
    Task<> Activate();
    void ActivateRetrievedRemoteConfigValues(const std::string& error);
    std::string GetJsonInternal(const std::string& key) override;

    CloudServicesFacade& _cloudServicesFacade;
    CloudPlatform* _remoteConfig = nullptr;
};
