/*
 * Polls the platform's online flag once per second of real time and raises a signal when it
 * differs from the last value seen.
 */
#include "game/ui/shell/InternetCheckerController.h"

#include "engine/platform/CloudPlatform.h"

InternetCheckerController::InternetCheckerController()
    : _hasInternet(CloudPlatform::Current().isOnline)
{
}

Task<> InternetCheckerController::Check()
{
    for (;;)
    {
        co_await RealSeconds(1);
        // The exchange stores the new state before the signal is raised, so a listener that asks
        // HasInternet gets the same answer as its argument.
        if (const bool isOnline = CloudPlatform::Current().isOnline; isOnline != std::exchange(_hasInternet, isOnline))
            OnInternetStatusChange.Raise(isOnline);
    }
}
