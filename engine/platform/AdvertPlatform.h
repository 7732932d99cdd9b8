#pragma once

#include "engine/frame/Frame.h"
#include "engine/platform/ServiceAnswer.h"

#include <boost/describe/enum.hpp>
#include <map>

enum class AdvertKind
{
    Interstitial,
    Rewarded,
    Banner,
    AppReturn, // shown by the service itself when the player comes back to the game
    AppOpen
};
enum class AdvertConsent
{
    Unknown,
    Obtained,
    NotRequired,
    Refused,
    Failed
};
BOOST_DESCRIBE_ENUM(AdvertConsent, Unknown, Obtained, NotRequired, Refused, Failed)

struct AdvertImpression
{
    std::string network, unit;
    double revenue = 0;
    bool isPriceKnown = true;
};

// The advert service. There is none on this machine; this one shows nothing and answers as it is told to.
class AdvertPlatform : public Object
{
public:
    static AdvertPlatform& Current();
    static constexpr const char* Name = "inhouse"; // as analytics knows the service

    Task<AdvertConsent> AskConsent(); // where it is required
    void SetUserConsent(bool hasConsent) { _hasConsent = hasConsent; }
    bool HasUserConsent() const { return _hasConsent; }
    bool SetLoadingMode(const std::string& name); // false: no such mode
    const std::string& GetLoadingMode() const { return _loadingMode; }
    void Start(std::map<std::string, std::string> extras = {});
    void SetReturnAdverts(bool areShown) { _areReturnAdvertsShown = areShown; }

    bool IsReady(AdvertKind kind) const;
    Task<> Show(AdvertKind kind); // everything else is told by the signals
    Task<> LoadAppOpen();
    Task<> ReturnToGame(); // tells the service that the player is back

    enum class BannerPosition
    {
        Undefined,
        TopCenter,
        TopLeft,
        TopRight,
        BottomCenter,
        BottomLeft,
        BottomRight,
        MiddleCenter
    };
    void SetBanner(bool isVisible) { isBannerVisible = isVisible; }
    bool isBannerVisible = false;
    BannerPosition bannerPosition = BannerPosition::Undefined;

    Signal<AdvertKind> loaded, shown, clicked, completed, closed; // completed: the reward is earned
    Signal<AdvertKind, int, const std::string&> failedToLoad;
    Signal<AdvertKind, const std::string&> failedToShow;
    Signal<AdvertKind, const AdvertImpression&> impression;
    // A full-screen advert is there for so many seconds: no frame runs meanwhile.
    Signal<double> fillsScreen;

    ServiceAnswer consent = ServiceAnswer::Success, loading = ServiceAnswer::Success,
                  showing = ServiceAnswer::Success; // Refusal: the player closes it early
    bool isConsentRequired = false;
    int framesToAnswer = 2;
    double secondsOnScreen = 2;

private:
    std::string _loadingMode = "Normal";
    bool _hasConsent = false, _isStarted = false, _isAppOpenLoaded = false, _areReturnAdvertsShown = false;
};
