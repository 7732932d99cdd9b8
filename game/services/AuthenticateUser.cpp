/*
 * Signs in to the phone's games service and keeps the outcome in _status. SignIn marks the attempt
 * as running, awaits the platform's answer, then stores the matching status. Authenticate doesn't
 * wait for it, so callers learn the result from the status or from OnAuthSuccess.
 */
#include "game/services/AuthenticateUser.h"

#include "engine/platform/GameServicesPlatform.h"

PlayGamesAuthenticate::PlayGamesAuthenticate()
    : _platform(GameServicesPlatform::Current())
{
}

bool PlayGamesAuthenticate::IsAuthenticated() const { return _platform.IsSignedIn(); }

void PlayGamesAuthenticate::Authenticate()
{
    // A player who is signed in already needs no activation, but the sign-in below still runs
    // again.
    if (!_platform.IsSignedIn())
        _platform.Activate();
    SignIn();
}

Task<> PlayGamesAuthenticate::SignIn()
{
    _status = ::AuthenticationStatus::Autenticating;
    switch (co_await _platform.Authenticate())
    {
        case ServiceAnswer::Success:
            _status = ::AuthenticationStatus::Success;
            // Raised after the status is set, so listeners that read it find Success.
            OnAuthSuccess.Raise();
            Log::Information("Success authenticating user with Play Games");
            break;
        case ServiceAnswer::Refusal:
            _status = ::AuthenticationStatus::Canceled;
            Log::Information("Canceled authenticating user with Play Games");
            break;
        case ServiceAnswer::Failure:
            _status = ::AuthenticationStatus::InternalError;
            Log::Error("Failed authenticating user with Play Games, internal error has occured");
            break;
        default:
            _status = ::AuthenticationStatus::Unknown;
    }
}

GameCenterIOSAuthenticate::GameCenterIOSAuthenticate()
    : _platform(GameServicesPlatform::Current())
{
}

bool GameCenterIOSAuthenticate::IsAuthenticated() const { return _platform.IsSignedIn(); }

Task<> GameCenterIOSAuthenticate::SignIn()
{
    _status = ::AuthenticationStatus::Autenticating;
    _platform.Activate();
    const bool isSignedIn = co_await _platform.Authenticate() == ServiceAnswer::Success;
    // A refusal ends as InternalError too, since only success is told apart.
    _status = isSignedIn ? ::AuthenticationStatus::Success : ::AuthenticationStatus::InternalError;
    if (isSignedIn)
        OnAuthSuccess.Raise();
}
