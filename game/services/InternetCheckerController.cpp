/*
 * Repeats a ping, publishes changes between online and offline, and raises a second signal when an
 * answer stays away for long. CheckForever runs Check in turn with a pause, and a failed ping
 * starts CountTimeOut beside it.
 */
#include "game/services/InternetCheckerController.h"

#include "engine/platform/CloudPlatform.h"
#include "engine/platform/Network.h"
#include "game/core/constants/OnlineServices.h"

void InternetCheckerController::StartInternetChecking()
{
    // The old loop holds the cancelled copy and ends, so two never run together.
    _internetCheckerCancellation.Cancel();
    _internetCheckerCancellation = {};
    IsAutoChecking = true;
    CheckForever(_internetCheckerCancellation);
}

Task<> InternetCheckerController::CheckForever(Cancellation cancellation)
{
    while (IsAutoChecking && !cancellation.IsCancelled())
    {
        co_await Check();
        // While the countdown runs the pause is 4 seconds, not 20. With a ping of 7 the next
        // failure comes after 11, so the countdown of 10 can finish first.
        co_await RealSeconds(_isTimeOutTimerInProgress ? TimeOutRequestTimeIntervals : RequestTimeIntervals)
            .Unless(cancellation);
    }
}

Task<> InternetCheckerController::Check()
{
    const std::string& address = OnlineServices::Get().pingAddress;
    if (!(address.empty() ? CloudPlatform::Current().isOnline : Network::IsReachable()))
        co_return SetHasInternet(false);
    const auto ping = std::make_unique<Ping>(address);
    const Clock& clock = FrameLoop::Current().GetClock();
    const double end = clock.realTime + MaxRespondTime;
    while (!ping->IsDone() && clock.realTime < end)
        co_await Seconds(0.1); // of the game's time: a paused game isn't told that it is offline

    _timeOutCancellation.Cancel();
    _isTimeOutTimerInProgress = false;
    SetHasInternet(ping->IsDone());
    if (!ping->IsDone())
        CountTimeOut();
}

Task<> InternetCheckerController::CountTimeOut()
{
    // Kept locally, because a later check replaces the member.
    const Cancellation cancellation;
    _timeOutCancellation = cancellation;
    _isTimeOutTimerInProgress = true;
    co_await Seconds(NoInternetTimeOut).Unless(cancellation);
    if (cancellation.IsCancelled())
        co_return;
    _isTimeOutTimerInProgress = false;
    OnNoInternetTimeOutEvent.Raise();
}

void InternetCheckerController::SetHasInternet(bool hasInternet)
{
    if (std::exchange(_hasInternet, hasInternet) != hasInternet)
        OnInternetStatusChange.Raise(hasInternet);
}
