/*
 * Brings in remote configuration values and settles for local ones when that fails or takes too
 * long. Init starts the services and attaches this holder; OnCloudServicesInit then leads to
 * Fetch, and a successful Fetch to Activate. Failures and success alike end in Clear, so that
 * nobody waits for good.
 */
#include "game/data/configuration/CloudConfigHolder.h"

using FetchStatus = CloudPlatform::FetchStatus;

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
    // Not awaited, so its ten seconds run alongside and include the start of the services.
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
    // Outside the try block, so the holder is attached even when the start has failed.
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
    // Before the services have reported, there is no remote source and the text is empty.
    return _remoteConfig == nullptr ? std::string() : _remoteConfig->GetText(key);
}

void CloudConfigHolder::OnCloudServicesInit(CloudPlatform& app)
{
    _remoteConfig = &app;
    // Subscribed before fetching, so an announcement during the fetch isn't missed.
    app.valuesAnnounced.Add(this, &CloudConfigHolder::ActivateRetrievedRemoteConfigValues);
    Fetch();
}

Task<> CloudConfigHolder::Fetch()
{
    if (!co_await _remoteConfig->Fetch())
        Log::Error("Retrieval hasn't finished.");
    else if (_remoteConfig->lastFetchStatus == FetchStatus::Success)
    {
        Log::Information("Fetch successful. Parameter values must be activated to use.");
        Activate();
        // Activate calls Clear itself once it is done; going on here would do so too early.
        co_return;
    }
    else
        Log::Error(std::string("OnFetchComplete was unsuccessful\nLastFetchStatus: ")
            + (_remoteConfig->lastFetchStatus == FetchStatus::Pending ? "Pending" : "Failure"));
    Clear();
}

Task<> CloudConfigHolder::Activate()
{
    if (!co_await _remoteConfig->Activate())
        Log::Error("FetchAsync incomplete: Status 'Faulted'");
    Clear();
}

void CloudConfigHolder::ActivateRetrievedRemoteConfigValues(const std::string& error)
{
    // Only a successful fetch leads to activation; the other outcomes are logged and leave the
    // current values in use.
    if (!error.empty())
        Log::Information("Error occurred while listening: " + error);
    else if (_remoteConfig->lastFetchStatus == FetchStatus::Success)
        Activate();
    else if (_remoteConfig->lastFetchStatus == FetchStatus::Pending)
        Log::Information("Latest Fetch call still pending.");
    else if (_remoteConfig->lastFetchFailure == CloudPlatform::FetchFailure::Throttled)
        Log::Information("Fetch throttled until " + _remoteConfig->throttledUntil);
    else if (_remoteConfig->lastFetchFailure == CloudPlatform::FetchFailure::Error)
        Log::Information("Fetch failed for unknown reason");
}
