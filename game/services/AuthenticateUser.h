#pragma once

#include "engine/base/Implements.h"
#include "engine/frame/Frame.h"

class GameServicesPlatform;

enum class AuthenticationStatus
{
    None = 0,
    Autenticating = 1,
    Success = 2,
    InternalError = 3,
    Canceled = 4,
    Unknown = 5
};

// Signs the player in to the phone's games service, which may never answer. The game does without, too.
struct IAuthenticateUser
{
    virtual ~IAuthenticateUser() = default;
    virtual bool IsAuthenticated() const = 0;
    virtual ::AuthenticationStatus AuthenticationStatus() const = 0;
    virtual void Authenticate() = 0; // at any time anew
    Signal<> OnAuthSuccess;
};

class PlayGamesAuthenticate : public Implements<IAuthenticateUser>
{
public:
    PlayGamesAuthenticate();
    bool IsAuthenticated() const override;
    ::AuthenticationStatus AuthenticationStatus() const override { return _status; }
    void Authenticate() override;

private:
    Task<> SignIn();

    GameServicesPlatform& _platform;
    ::AuthenticationStatus _status = ::AuthenticationStatus::None;
};

// The other phone's service says only whether it worked.
class GameCenterIOSAuthenticate : public Implements<IAuthenticateUser>
{
public:
    GameCenterIOSAuthenticate();
    bool IsAuthenticated() const override;
    ::AuthenticationStatus AuthenticationStatus() const override { return _status; }
    void Authenticate() override { SignIn(); }

private:
    Task<> SignIn();

    GameServicesPlatform& _platform;
    ::AuthenticationStatus _status = ::AuthenticationStatus::None;
};

// Where there is no such service.
class FakeAuthenticateUser : public Implements<IAuthenticateUser>
{
public:
    bool IsAuthenticated() const override { return true; }
    ::AuthenticationStatus AuthenticationStatus() const override { return ::AuthenticationStatus::Success; }
    void Authenticate() override {}
};
