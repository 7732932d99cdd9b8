/*
 * Plays the sign-in: after `framesToAnswer` frames it gives the answer set in `authentication`, or
 * Failure before Activate; Never waits on without end, activated or not.
 */
#include "engine/platform/GameServicesPlatform.h"

GameServicesPlatform& GameServicesPlatform::Current()
{
    static GameServicesPlatform platform;
    return platform;
}

Task<ServiceAnswer> GameServicesPlatform::Authenticate()
{
    co_await Frames(framesToAnswer);
    if (authentication == ServiceAnswer::Never)
        co_await Until([] { return false; });
    const ServiceAnswer answer = _isActive ? authentication : ServiceAnswer::Failure;
    _isSignedIn = answer == ServiceAnswer::Success;
    co_return answer;
}
