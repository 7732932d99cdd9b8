#include "engine/platform/AdvertPlatform.h"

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

void AdvertPlatform::Start(std::map<std::string, std::string>) { _isStarted = true; }

bool AdvertPlatform::IsReady(AdvertKind kind) const
{
    return _isStarted && (kind == AdvertKind::AppOpen ? _isAppOpenLoaded : loading == ServiceAnswer::Success);
}

Task<> AdvertPlatform::LoadAppOpen()
{
    co_await Frames(framesToAnswer);
    if (loading == ServiceAnswer::Success)
    {
        _isAppOpenLoaded = true;
        loaded.Raise(AdvertKind::AppOpen);
    }
    else if (loading != ServiceAnswer::Never)
        failedToLoad.Raise(AdvertKind::AppOpen, 3, "no advert");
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
    impression.Raise(kind, {"Stand-in", "stand-in", 0.01, true});
    fillsScreen.Raise(secondsOnScreen);
    co_await NextFrame(); // the first one after it
    if (kind == AdvertKind::Rewarded && showing == ServiceAnswer::Success)
        completed.Raise(kind);
    closed.Raise(kind);
}

Task<> AdvertPlatform::ReturnToGame()
{
    if (_areReturnAdvertsShown && IsReady(AdvertKind::AppReturn))
        co_await Show(AdvertKind::AppReturn);
}
