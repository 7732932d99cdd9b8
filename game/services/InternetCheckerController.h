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

// Pings a host again and again. The game counts as offline until the first answer. Without a `pingAddress` nobody is
// asked: the game is online, cable or not, and CloudPlatform::isOnline lets tests switch that off.
class InternetCheckerController : public Implements<IInternetStatus>
{
public:
    bool HasInternet() const override { return _hasInternet; }
    void StartInternetChecking(); // anew, when it runs already

    bool IsAutoChecking = false;
    Signal<> OnNoInternetTimeOutEvent; // play has gone on without an answer for a while

private:
    Task<> CheckForever(Cancellation cancellation);
    Task<> Check();
    Task<> CountTimeOut();
    void SetHasInternet(bool hasInternet);

    // seconds
    static constexpr double RequestTimeIntervals = 20, TimeOutRequestTimeIntervals = 4, MaxRespondTime = 7,
                            NoInternetTimeOut = 10;

    Cancellation _internetCheckerCancellation, _timeOutCancellation;
    bool _hasInternet = false, _isTimeOutTimerInProgress = false;
};
