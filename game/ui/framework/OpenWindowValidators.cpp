/*
 * Decides whether a requested window opens now, later or not at all. A validator lets through what
 * doesn't concern it; otherwise it refuses and opens a message instead, or keeps the request with
 * its data in DeferredWindows. The two that defer send their requests through the window handler
 * again once the obstacle is gone, so these are then validated like new ones.
 */
#include "game/ui/framework/OpenWindowValidators.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/IStoreProvider.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudLoader.h"
#include "game/ui/shell/ErrorPopupData.h"

bool DeferredWindows::Contains(WindowType type) const
{
    // OpenAll empties _windows before it opens the first window, so a type that is being opened
    // right now is found only in _opening.
    return std::find(_opening.begin(), _opening.end(), type) != _opening.end()
        || std::any_of(_windows.begin(), _windows.end(), [type](const auto& each) { return each.first == type; });
}

void DeferredWindows::OpenAll(IWindowHandler& windowHandler)
{
    // The list is taken out first: a request that is deferred again during the loop lands in the
    // fresh _windows and waits for the next round, without invalidating this iteration.
    for (auto& [type, openData] : std::exchange(_windows, {}))
    {
        _opening.push_back(type);
        windowHandler.OpenWindow(type, std::move(openData));
        _opening.pop_back();
    }
}

InternetDependableWindowValidator::InternetDependableWindowValidator(
    IWindowHandler& windowHandler, IInternetStatus& internetStatus, WindowBuilder& windowBuilder)
    : _windowHandler(windowHandler)
    , _internetStatus(internetStatus)
    , _windowBuilder(windowBuilder)
{
}

Task<WindowVerdict> InternetDependableWindowValidator::Validate(WindowType type, std::any)
{
    // The connection is looked at after the wait for the attribute, so the verdict rests on its
    // present state.
    if (!co_await _windowBuilder.HasAttribute(type, WindowAttribute::InternetDependable)
        || _internetStatus.HasInternet())
        co_return WindowVerdict::Open;
    // This request is validated as well, so NoInternetInfo must not be InternetDependable itself,
    // or refusals would follow one another without end.
    _windowHandler.OpenWindow(WindowType::NoInternetInfo);
    co_return WindowVerdict::Refused;
}

ShopReadyWindowValidator::ShopReadyWindowValidator(IWindowHandler& windowHandler, IStoreProvider* storeProvider)
    : _windowHandler(windowHandler)
    , _storeProvider(storeProvider)
{
}

Task<WindowVerdict> ShopReadyWindowValidator::Validate(WindowType type, std::any)
{
    // ErrorPopup isn't among these types, so the message opened below passes this validator.
    const bool isOfShop
        = type == WindowType::AdsSaleInfo || type == WindowType::Shop || type == WindowType::PopupNotEnoughApples;
    // A missing provider counts as a shop that isn't ready.
    if (!isOfShop || (_storeProvider != nullptr && _storeProvider->IsInit()))
        co_return WindowVerdict::Open;
    const std::string message = type == WindowType::PopupNotEnoughApples ? LocalizationTerms::NOT_ENOUGH_APPLES()
                                                                         : LocalizationTerms::SHOP_NOT_READY();
    _windowHandler.OpenWindow(WindowType::ErrorPopup, ErrorPopupData{message});
    co_return WindowVerdict::Refused;
}

PromptMessageWindowValidator::PromptMessageWindowValidator(IWindowHandler& windowHandler, WindowBuilder& windowBuilder)
    : _windowHandler(windowHandler)
    , _windowBuilder(windowBuilder)
{
}

Task<WindowVerdict> PromptMessageWindowValidator::Validate(WindowType type, std::any openData)
{
    // Without a locker there is nothing to wait for, and the attribute isn't even looked up.
    if (Lockers.IsEmpty() || !co_await _windowBuilder.HasAttribute(type, WindowAttribute::PromptMessage))
        co_return WindowVerdict::Open;
    _windowsToShow.Add(type, std::move(openData));
    co_return WindowVerdict::Deferred;
}

void PromptMessageWindowValidator::QueueCompleted()
{
    // Checked here too, so that the prompts stay put while a locker remains.
    if (Lockers.IsEmpty())
        _windowsToShow.OpenAll(_windowHandler);
}

HudDependentWindowValidator::HudDependentWindowValidator(
    IWindowHandler& windowHandler, WindowBuilder& windowBuilder, HudLoaderBase* hudLoader)
    : _windowHandler(windowHandler)
    , _windowBuilder(windowBuilder)
    , _hudLoader(hudLoader)
{
}

Task<WindowVerdict> HudDependentWindowValidator::Validate(WindowType type, std::any openData)
{
    // The null test has to come first, because IsHudOpen uses the loader. The switch and the HUD
    // are read after the wait, as both may have changed during it.
    if (_hudLoader == nullptr || !co_await _windowBuilder.HasAttribute(type, WindowAttribute::Modal) || !_isValidate
        || IsHudOpen())
        co_return WindowVerdict::Open;
    _windowsToShow.Add(type, std::move(openData));
    // Only the first waiting request subscribes; the second finds a count of 2 and relies on that.
    // OpenAll brings the count back to 0, so the next request after it subscribes again.
    if (_windowsToShow.Count() == 1)
    {
        _windowHandler.OpenWindowEvent().Add(this, &HudDependentWindowValidator::OnWindowOpen);
        _hudLoader->OnWindowFailed.Add(this, &HudDependentWindowValidator::OnWindowOpen);
    }
    co_return WindowVerdict::Deferred;
}

bool HudDependentWindowValidator::IsHudOpen() const
{
    // With no HUD windows to wait for, all_of is true and the HUD counts as open.
    const std::vector<WindowType> windows = _hudLoader->Windows();
    return std::all_of(windows.begin(), windows.end(),
        [this](WindowType each) { return _windowHandler.IsOpen(each) || _hudLoader->HasFailed(each); });
}

void HudDependentWindowValidator::OnWindowOpen(WindowType)
{
    // Called for openings and for failures, since a failure can be the last thing the HUD was
    // waiting for.
    if (!IsHudOpen())
        return;
    // Unsubscribed before the replay. Otherwise the windows opened there would call this again,
    // and a subscription made by a request deferred anew would be removed right after.
    _windowHandler.OpenWindowEvent().Remove(this, &HudDependentWindowValidator::OnWindowOpen);
    _hudLoader->OnWindowFailed.Remove(this, &HudDependentWindowValidator::OnWindowOpen);
    _windowsToShow.OpenAll(_windowHandler);
}
