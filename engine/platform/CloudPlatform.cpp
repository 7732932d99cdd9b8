/*
 * Imitates an online service: its steps wait in Answer for `framesToAnswer` frames, then give the
 * outcome set for them in public fields. Values move in two stages: Fetch or AnnounceValues puts
 * them into `_fetched`, and GetText sees them only after Activate has copied them to `_active`.
 */
#include "engine/platform/CloudPlatform.h"

CloudPlatform& CloudPlatform::Current()
{
    static CloudPlatform platform;
    return platform;
}

Task<bool> CloudPlatform::Answer(ServiceAnswer answer)
{
    co_await Frames(framesToAnswer);
    // The condition never comes true, so the waiting caller gets no result; a Fetch then stays
    // Pending.
    if (answer == ServiceAnswer::Never)
        co_await Until([] { return false; });
    co_return answer == ServiceAnswer::Success;
}

Task<bool> CloudPlatform::InitializeCore(std::string) { return Answer(core); }

Task<bool> CloudPlatform::Fetch()
{
    lastFetchStatus = FetchStatus::Pending;
    // `isOnline` is read after the wait, so a connection lost meanwhile counts.
    const bool isFetched = co_await Answer(fetch) && isOnline;
    lastFetchStatus = isFetched ? FetchStatus::Success : FetchStatus::Failure;
    if (isFetched)
        _fetched = remoteValues;
    co_return true;
}

Task<bool> CloudPlatform::Activate()
{
    const bool isActivated = co_await Answer(activation);
    if (isActivated)
        _active = _fetched;
    co_return isActivated;
}

std::string CloudPlatform::GetText(const std::string& key) const
{
    const auto found = _active.find(key);
    return found == _active.end() ? std::string() : found->second;
}

void CloudPlatform::AnnounceValues(std::map<std::string, std::string> values)
{
    _fetched = remoteValues = std::move(values);
    lastFetchStatus = FetchStatus::Success;
    valuesAnnounced.Raise({});
}
