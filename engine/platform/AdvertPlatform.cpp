#include "engine/platform/AdvertPlatform.h"

#include "engine/platform/Display.h"

namespace
{
    const AdvertImpression ownAdvert{"Stand-in", "stand-in", 0.01, true};
}

AdvertPlatform& AdvertPlatform::Current()
{
    static AdvertPlatform platform;
    return platform;
}

Task<AdvertConsent> AdvertPlatform::AskConsent()
{
    co_await Frames(framesToAnswer);
    if (consent == ServiceAnswer::Never)
        co_await Until([] { return false; });
    if (!isConsentRequired)
        co_return AdvertConsent::NotRequired;
    co_return consent == ServiceAnswer::Success ? AdvertConsent::Obtained
        : consent == ServiceAnswer::Refusal     ? AdvertConsent::Refused
                                                : AdvertConsent::Failed;
}

bool AdvertPlatform::SetLoadingMode(const std::string& name)
{
    if (name != "Eager" && name != "Normal" && name != "Frugal")
        return false;
    _loadingMode = name;
    return true;
}

void AdvertPlatform::Start(std::map<std::string, std::string>)
{
    _isStarted = true;
    Load(AdvertKind::Interstitial);
    Load(AdvertKind::Rewarded);
}

bool AdvertPlatform::IsReady(AdvertKind kind) const
{
    return _isStarted && (kind == AdvertKind::AppOpen ? _isAppOpenLoaded : loading == ServiceAnswer::Success);
}

Task<> AdvertPlatform::Load(AdvertKind kind)
{
    co_await Frames(framesToAnswer);
    if (loading == ServiceAnswer::Success)
    {
        _isAppOpenLoaded |= kind == AdvertKind::AppOpen;
        loaded.Raise(kind);
    }
    else if (loading != ServiceAnswer::Never)
        failedToLoad.Raise(kind, 3, "no advert");
}

Task<> AdvertPlatform::Show(AdvertKind kind)
{
    co_await Frames(framesToAnswer);
    if (showing == ServiceAnswer::Never)
        co_return;
    if (showing == ServiceAnswer::Failure || !IsReady(kind))
        co_return failedToShow.Raise(kind, "no advert");
    if (kind == AdvertKind::AppOpen)
        _isAppOpenLoaded = false;
    shown.Raise(kind);
    impression.Raise(kind, ownAdvert);
    FillScreen(kind);
    co_await NextFrame(); // the first one after it
    if ((_picture ? _picture->Close() : showing == ServiceAnswer::Success) && kind == AdvertKind::Rewarded)
        completed.Raise(kind);
    closed.Raise(kind);
    if (kind == AdvertKind::Interstitial || kind == AdvertKind::Rewarded)
        Load(kind); // the next one
}

void AdvertPlatform::FillScreen(AdvertKind kind)
{
    if (_picture)
    {
        _picture->Open(kind);
        fillsScreen.Raise([this](double seconds) { return _picture && _picture->Advance(seconds); }, true);
    }
    else
        fillsScreen.Raise([left = secondsOnScreen](double seconds) mutable { return (left -= seconds) > 0; }, false);
}

Task<> AdvertPlatform::ReturnToGame()
{
    if (_areReturnAdvertsShown && !Display::IsPictureHeld()
        && IsReady(AdvertKind::AppReturn)) // else nobody would see it
        co_await Show(AdvertKind::AppReturn);
}

void AdvertPlatform::SetBanner(bool isVisible)
{
    const bool wasVisible = std::exchange(isBannerVisible, isVisible);
    if (_picture)
        _picture->ShowBanner(isVisible);
    if (isVisible && !wasVisible)
        LoadBanner();
}

Task<> AdvertPlatform::LoadBanner()
{
    co_await Load(AdvertKind::Banner);
    if (loading == ServiceAnswer::Success)
        impression.Raise(AdvertKind::Banner, ownAdvert);
}
