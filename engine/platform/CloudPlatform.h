#pragma once

#include "engine/frame/Frame.h"

#include <map>

// How a stand-in for a service that this machine doesn't have answers; always in a later frame.
enum class ServiceAnswer
{
    Success,
    Failure,
    Never
};

// The online-services platform: its start, anonymous sign-in, remote configuration and the switch of analytics. There
// is no such service here; this one answers by itself, as it is told to.
class CloudPlatform : public Object
{
public:
    static CloudPlatform& Current();

    Task<bool> CheckDependencies() { return Answer(dependencies); }
    Task<bool> InitializeCore(std::string userId);
    Task<bool> SignIn() { return Answer(signIn); }

    enum class FetchStatus
    {
        Success,
        Failure,
        Pending
    };
    enum class FetchFailure
    {
        Invalid,
        Throttled,
        Error
    };
    Task<bool> Fetch(); // true: finished, with `lastFetchStatus` as its outcome
    Task<bool> Activate();
    std::string GetText(const std::string& key) const; // empty: no value
    // The service announces new values by itself, or that it can't.
    void AnnounceValues(std::map<std::string, std::string> values);
    void AnnounceError(const std::string& error) { valuesAnnounced.Raise(error); }

    ServiceAnswer dependencies = ServiceAnswer::Success, core = ServiceAnswer::Success, signIn = ServiceAnswer::Success,
                  fetch = ServiceAnswer::Success, activation = ServiceAnswer::Success;
    int framesToAnswer = 2;
    bool isOnline = true;
    bool isAnalyticsCollected = false;
    std::map<std::string, std::string> remoteValues; // as the service would send them
    FetchStatus lastFetchStatus = FetchStatus::Pending;
    FetchFailure lastFetchFailure = FetchFailure::Error;
    std::string throttledUntil;
    Signal<const std::string&> valuesAnnounced; // the error, or an empty text

private:
    Task<bool> Answer(ServiceAnswer answer);

    std::map<std::string, std::string> _fetched, _active;
};
