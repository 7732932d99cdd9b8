#pragma once

#include "engine/base/Implements.h"
#include "engine/platform/GameServicesPlatform.h"

enum class AuthenticationStatus
{
    None = 0,
    Autenticating = 1,
    Success = 2,
    InternalError = 3,
    Canceled = 4,
    Unknown = 5
};

// Signs the player in to the phone's games service, which may never answer.
struct IAuthenticateUser
{
    virtual ~IAuthenticateUser() = default;
    virtual void Authenticate() = 0;
    ::AuthenticationStatus AuthenticationStatus = ::AuthenticationStatus::None;
};

class AuthenticateUser : public Implements<IAuthenticateUser>
{
public:
    void Authenticate() override { SignIn(); }

private:
    Task<> SignIn()
    {
        AuthenticationStatus = ::AuthenticationStatus::Autenticating;
        GameServicesPlatform& platform = GameServicesPlatform::Current();
        platform.Activate();
        const ServiceAnswer answer = co_await platform.Authenticate();
        AuthenticationStatus = answer == ServiceAnswer::Success ? ::AuthenticationStatus::Success
            : answer == ServiceAnswer::Refusal                  ? ::AuthenticationStatus::Canceled
                                                                : ::AuthenticationStatus::InternalError;
    }
};
