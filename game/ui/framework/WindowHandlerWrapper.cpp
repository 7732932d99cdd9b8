/*
 * Puts checks before a scene's openings and runs the chain of popups that come by themselves.
 * PopulateQueue collects the types whose condition holds; OpenMostPrioritizedWindow takes the one
 * of highest priority, opens it through OpenPopup and leaves it to GoOnAfter to wait for its
 * closing and call for the next. PopulateQueue has to run first, or there is nothing to show.
 * Requests from elsewhere pass through OpenWindow, which asks the same validators.
 */
#include "game/ui/framework/WindowHandlerWrapper.h"

#include "engine/input/Input.h"
#include "engine/platform/Application.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/offers/SpecialOffer.h"
#include "game/ui/framework/IDailyBonusShower.h"
#include "game/ui/framework/WindowHandlerGlobal.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/ErrorPopupData.h"

WindowHandlerWrapper::WindowHandlerWrapper(GlobalDataHolder& globalDataHolder, IDailyBonusShower* dailyBonusShower,
    SpecialOfferModel* specialOfferModel, WindowBuilder& windowBuilder,
    GameScripts::Configs::IConfigHolder& configHolder, IInternetStatus& internetStatus,
    std::vector<WindowQueueSettings> windowQueueSettings, WindowHandlerGlobal& windowHandlerGlobal,
    std::vector<IOpenWindowValidator*> validators, IWindowControllerFactory& controllerFactory, bool multiTouchBlocked)
    : Extends(windowBuilder, windowHandlerGlobal)
    , _windowQueueSettings(std::move(windowQueueSettings))
    , _multiTouchBlockedInjected(multiTouchBlocked)
    , _globalDataHolder(globalDataHolder)
    , _dailyBonusShower(dailyBonusShower)
    , _specialOfferModel(specialOfferModel)
    , _configHolder(configHolder)
    , _internetStatus(internetStatus)
    , _validators(std::move(validators))
    , _controllerFactory(controllerFactory)
{
    // A type identifies its settings: SettingsOf returns the first match, so a second entry would
    // be out of its reach.
    std::vector<WindowType> types;
    for (const WindowQueueSettings& each : _windowQueueSettings)
        if (std::find(types.begin(), types.end(), each.windowType) != types.end())
            throw std::invalid_argument("two queue settings for " + ToString(each.windowType));
        else
            types.push_back(each.windowType);
    _controllerFactory.Ended.Add(this, &WindowHandler::Dispose);
}

Task<> WindowHandlerWrapper::OpenWindow(WindowRequestPointer request)
{
    // Two fingers on the screen refuse the request, unless a validator has this type deferred. The
    // flag is false until InitializeMultiTouchBlocked is called.
    if (MultiTouchBlocked && Input::GetTouchCount() >= 2 && !IsDeferred(request->type))
        co_return;
    if (co_await Validate(request->type, request->openData) == WindowVerdict::Open)
        co_await WindowHandler::OpenWindow(std::move(request));
}

Task<WindowVerdict> WindowHandlerWrapper::Validate(WindowType type, std::any openData)
{
    // The first verdict other than Open decides, and the validators after it aren't asked.
    for (IOpenWindowValidator* each : _validators)
        if (const WindowVerdict verdict = co_await each->Validate(type, openData); verdict != WindowVerdict::Open)
            co_return verdict;
    co_return WindowVerdict::Open;
}

bool WindowHandlerWrapper::IsDeferred(WindowType type) const
{
    return std::any_of(_validators.begin(), _validators.end(),
        [type](const IOpenWindowValidator* each) { return each->IsDeferred(type); });
}

void WindowHandlerWrapper::OnShown(IWindowController& window)
{
    // The player decides about his revival first.
    IWindowController* reborn = Find(WindowType::PopupReborn);
    // Applies when a blocker appears while the revival popup is open. The two swap their sorting
    // orders: with the popup at 5 and the blocker at 6, the popup ends at 6 and stays in front.
    if (window.Type() != WindowType::ScreenBlocker || reborn == nullptr)
        return;
    Canvas& blocker = window.View().GetCanvas();
    const int order = blocker.GetSortingOrder();
    blocker.SetSortingOrder(reborn->View().GetCanvas().GetSortingOrder());
    reborn->View().GetCanvas().SetSortingOrder(order);
}

void WindowHandlerWrapper::PopulateQueue()
{
    // Can be called again: a type that still waits isn't added twice. The order here is that of
    // the settings; priority counts when a popup is taken out.
    for (const WindowQueueSettings& each : _windowQueueSettings)
        if (std::find(_windowsInQueue.begin(), _windowsInQueue.end(), each.windowType) == _windowsInQueue.end()
            && HaveToShow(each.condition))
            _windowsInQueue.push_back(each.windowType);
}

bool WindowHandlerWrapper::HaveToShow(WindowQueueCondition condition)
{
    switch (condition)
    {
        case WindowQueueCondition::None:
        case WindowQueueCondition::UpdateAvailable:
        case WindowQueueCondition::RateUsToShow:
            // Settings with these conditions don't enter the queue.
            return false;
        case WindowQueueCondition::DeviceSuitability:
            return _configHolder.DeviceRequirementsConfig().NotEnoughRAM();
        case WindowQueueCondition::PrivacyPolicyToShow:
            return !_globalDataHolder.Data().privacyPolicyAccepted;
        case WindowQueueCondition::NoInternet:
            return !_internetStatus.HasInternet();
        case WindowQueueCondition::NoFreeSpace:
            return NoFreeSpace();
        case WindowQueueCondition::Always:
            return true;
        case WindowQueueCondition::DailyBonus:
            // The shower may be null, and then there is no daily bonus to show; the same goes for
            // the offer model below.
            return _dailyBonusShower != nullptr && _dailyBonusShower->CanShowOnceBySession();
        case WindowQueueCondition::SpecialOfferAvailable:
            return _specialOfferModel != nullptr && _specialOfferModel->HaveToShowSpecialOffer();
        default:
            throw std::out_of_range("queueCondition");
    }
}

bool WindowHandlerWrapper::NoFreeSpace()
{
    if (!_configHolder.DeviceRequirementsConfig().NoFreeSpace())
        return false;
    // The question has a side effect: it stores the popup's text and a callback that quits the
    // application, for OpenMostPrioritizedWindow to read later. It needs settings for ErrorPopup,
    // or SettingsOf throws.
    SettingsOf(WindowType::ErrorPopup).OpenData
        = ErrorPopupData{LocalizationTerms::POP_TEXT_NO_SPACE_PHONE(), [] { Application::Current()->Quit(); }};
    return true;
}

WindowQueueSettings& WindowHandlerWrapper::SettingsOf(WindowType type)
{
    for (WindowQueueSettings& each : _windowQueueSettings)
        if (each.windowType == type)
            return each;
    throw std::out_of_range("no queue settings for " + ToString(type));
}

Task<> WindowHandlerWrapper::OpenMostPrioritizedWindow(bool openRecursively)
{
    const double now = FrameLoop::Current().GetClock().realTime;
    // Within 300 seconds of a countdown's start nothing is shown. Started at 100, it still holds
    // at 350 and is over at 400. Without a start there is no pause.
    IsShowingWindowQueue
        = !_windowsInQueue.empty() && !(_countdownStart && now - *_countdownStart < _countdownDuration);
    if (!IsShowingWindowQueue)
        co_return;
    // Among equal priorities the one queued first wins.
    const auto next = std::max_element(_windowsInQueue.begin(), _windowsInQueue.end(),
        [this](WindowType a, WindowType b) { return SettingsOf(a).Priority < SettingsOf(b).Priority; });
    // Copied before the erase, which invalidates the iterator.
    const WindowType type = *next;
    _windowsInQueue.erase(next);
    const WindowQueueSettings& settings = SettingsOf(type);
    const std::any openData = settings.OpenData;
    ++_showedPopupsCount;
    // Settled before the waits below, from the queue as it is now. The count isn't reset, so from
    // the third popup on a call shows a single one.
    const bool isLast = _windowsInQueue.empty() || settings.skipOtherWindows || !openRecursively
        || _showedPopupsCount >= MaxShowedPopupCount;
    // The pause starts when the limit cut the chain short, not when the queue ran out. With five
    // queued, the third popup leaves two behind and starts it.
    if (isLast && !_windowsInQueue.empty() && !settings.skipOtherWindows && openRecursively)
        _countdownStart = now;
    try
    {
        co_await OpenPopup(type, openData);
    }
    catch (...) // the game starts without it
    {
        Log::Exception(std::current_exception());
    }
    // Raised once the outcome is known, while the popup may still be open.
    if (isLast)
        OnLastAutoPopupShowed.Raise(type);
    // Not awaited: the caller goes on as soon as this popup is open or refused, and the chain runs
    // by itself.
    GoOnAfter(type, isLast);
}

Task<> WindowHandlerWrapper::OpenPopup(WindowType type, std::any openData)
{
    // Validates here and then calls the base method, so the validators aren't asked twice and the
    // touch check doesn't apply to popups that come by themselves.
    if (co_await Validate(type, openData) != WindowVerdict::Open)
        co_return;
    auto request = std::make_shared<WindowRequest>(type, std::move(openData));
    const auto outcome = request->outcome;
    co_await WindowHandler::OpenWindow(std::move(request));
    // The base method returns once the request is queued, so the real result has to be waited for.
    co_await Until([outcome] { return outcome->has_value(); });
}

// A popup that was refused, failed or got lost after it was deferred counts as closed.
Task<> WindowHandlerWrapper::GoOnAfter(WindowType popup, bool isLast)
{
    // Asks the global handler, which also knows deferred popups and requests under way. For a
    // refused popup with nothing else of its type pending this holds at once.
    co_await Until([this, popup] { return !_windowHandlerGlobal.IsOpenOrOpening(popup); });
    if (isLast)
        IsShowingWindowQueue = false;
    else
        co_await OpenMostPrioritizedWindow(true);
}
