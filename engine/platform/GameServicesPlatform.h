#pragma once

#include "engine/frame/Frame.h"
#include "engine/platform/ServiceAnswer.h"

// The phone's games service, which knows the player by name. This one answers as it is told to.
class GameServicesPlatform : public Object
{
public:
    static GameServicesPlatform& Current();

    void Activate() { _isActive = true; }
    bool IsSignedIn() const { return _isSignedIn; }
    Task<ServiceAnswer> Authenticate(); // Refusal: the player cancelled

    ServiceAnswer authentication = ServiceAnswer::Success;
    int framesToAnswer = 2;

private:
    bool _isActive = false, _isSignedIn = false;
};
