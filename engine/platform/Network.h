#pragma once

#include "engine/frame/Frame.h"

// Is there any network? And does a host answer? In scripted runs CloudPlatform's `isOnline` says both.
namespace Network
{
    bool IsReachable(); // the device has a network; the world beyond may still be silent
}

// Asks one host whether it is there: an address like "192.0.2.1", never a name. Without one, CloudPlatform answers.
class Ping : public Object
{
public:
    explicit Ping(std::string address);
    ~Ping() override;
    bool IsDone() const { return _isDone; } // it answered; one that doesn't stays undone until it is destroyed

private:
    Task<> Wait();
    std::string _address;
    int _socket = -1;
    bool _isDone = false;
};
