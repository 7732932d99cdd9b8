#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"

// Whether the device is online.
struct IInternetStatus
{
    virtual ~IInternetStatus() = default;
    virtual bool HasInternet() const = 0;

    Signal<bool> OnInternetStatusChange; // only when it changes
};

// Looks once a second.
class InternetCheckerController : public Implements<IInternetStatus>
{
public:
    InternetCheckerController();
    void Inject() { Check(); }
    bool HasInternet() const override { return _hasInternet; }

private:
    Task<> Check();
    bool _hasInternet;
};
