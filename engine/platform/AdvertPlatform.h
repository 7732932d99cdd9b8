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

// Where the player sees adverts. The engine has nothing to advertise: the game supplies it.
struct IAdvertPicture
{
    virtual ~IAdvertPicture() = default;
    virtual void Open(AdvertKind kind) = 0; // fills the screen
    virtual bool Advance(double seconds) = 0; // false: it is over
    virtual bool Close() = 0; // true: the player has seen it to its end
    virtual void ShowBanner(bool isVisible) = 0; // where the service's `bannerPosition` says
};

// The advert service. There is none on this machine; this one answers as it is told to.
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
    void ShowOn(IAdvertPicture& picture) { _picture = picture; } // without one the time just passes
    void SetReturnAdverts(bool areShown) { _areReturnAdvertsShown = areShown; }

    bool IsReady(AdvertKind kind) const;
    Task<> Show(AdvertKind kind); // everything else is told by the signals
    Task<> LoadAppOpen() { return Load(AdvertKind::AppOpen); }
    Task<> ReturnToGame(); // the player is back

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
    void SetBanner(bool isVisible);
    bool isBannerVisible = false;
    BannerPosition bannerPosition = BannerPosition::Undefined;

    Signal<AdvertKind> loaded, shown, clicked, completed, closed; // completed: the reward is earned
    Signal<AdvertKind, int, const std::string&> failedToLoad;
    Signal<AdvertKind, const std::string&> failedToShow;
    Signal<AdvertKind, const AdvertImpression&> impression;
    // A full-screen advert is there, and no frame of the game runs until the function, called with the seconds that
    // pass, says false. True: it has a picture, which input reaches.
    Signal<const std::function<bool(double)>&, bool> fillsScreen;

    ServiceAnswer consent = ServiceAnswer::Success, loading = ServiceAnswer::Success,
                  showing = ServiceAnswer::Success; // Refusal: the player closes it early, where he has no picture
    bool isConsentRequired = false;
    int framesToAnswer = 2;
    double secondsOnScreen = 2; // without a picture

private:
    Task<> Load(AdvertKind kind);
    Task<> LoadBanner();
    void FillScreen(AdvertKind kind);

    Ref<IAdvertPicture> _picture;
    std::string _loadingMode = "Normal";
    bool _hasConsent = false, _isStarted = false, _isAppOpenLoaded = false, _areReturnAdvertsShown = false;
};
