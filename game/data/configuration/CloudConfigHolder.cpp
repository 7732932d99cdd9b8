#include "game/data/configuration/CloudConfigHolder.h"

namespace
{
    constexpr double longestWait = 10; // seconds until local texts have to do
}

CloudConfigHolder::CloudConfigHolder(CloudServicesFacade& cloudServicesFacade)
    : _cloudServicesFacade(cloudServicesFacade)
{
}

Task<> CloudConfigHolder::Init()
{
    GiveUpWaiting();
    try
    {
        co_await InitializeServices();
    }
    catch (const std::exception& error)
    {
        Log::Error(std::string("Remote configuration: ") + error.what());
        Clear();
    }
    _cloudServicesFacade.Attach(*this);
}

Task<> CloudConfigHolder::GiveUpWaiting()
{
    co_await RealSeconds(longestWait);
    if (!IsInit())
    {
        Log::Warning("Remote configuration didn't arrive in time: local values are used");
        Clear();
    }
}

std::string CloudConfigHolder::GetJsonInternal(const std::string& key)
{
    return _remoteConfig == nullptr ? std::string() : _remoteConfig->GetText(key);
}

void CloudConfigHolder::OnCloudServicesInit(CloudPlatform& app)
{
    _remoteConfig = &app;
    app.valuesAnnounced.Add(this, &CloudConfigHolder::ActivateRetrievedRemoteConfigValues);
    Fetch();
}

Task<> CloudConfigHolder::Fetch()
{
    co_await _remoteConfig->Fetch();
    if (_remoteConfig->lastFetchStatus == CloudPlatform::FetchStatus::Success)
    {
        Log::Information("Fetch successful. Parameter values must be activated to use.");
        Activate();
        co_return;
    }
    Log::Error("OnFetchComplete was unsuccessful\nLastFetchStatus: Failure");
    Clear();
}

Task<> CloudConfigHolder::Activate()
{
    if (!co_await _remoteConfig->Activate())
        Log::Error("FetchAsync incomplete: Status 'Faulted'");
    Clear();
}

void CloudConfigHolder::ActivateRetrievedRemoteConfigValues()
{
    if (_remoteConfig->lastFetchStatus == CloudPlatform::FetchStatus::Success)
        Activate();
    else
        Log::Information("Latest Fetch call still pending.");
}
