/*
 * Finds out at certain moments of the game whether an offer is due, and opens the windows of drawn
 * offers one after another. A place waits until the start has settled, then counts its occasion
 * and asks OffersDataHolder for an offer. OfferShower listens to ShowOfferEvent of the same
 * holder. The number in _queue rises with each accepted request and with CloseCurrentOffer, which
 * is how a suspended Show learns that its turn is over.
 */
#include "game/shop/offers/OfferShower.h"

#include "game/core/constants/Const.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/ShopWindows.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/framework/WindowType.h"

OfferShower::OfferShower(OffersDataHolder& offersDataHolder, ::IWindowHandler& windowHandler)
    : _offersDataHolder(offersDataHolder)
    , _windowHandler(windowHandler)
{
    offersDataHolder.ShowOfferEvent.Add(this, &OfferShower::ShowOffer);
}

void OfferShower::ShowOffer(const std::vector<std::string>& productIds, OfferPlaces place)
{
    // A request that the lock turns away doesn't raise _queue and so leaves the running one alone.
    // With _queue at 4, an accepted request runs as 5, and the one numbered 4 ends at its next
    // check.
    if (_lockedOfferPlace == OfferPlaces::None || _lockedOfferPlace == place)
        Show(productIds, place, ++_queue);
}

// The ids are taken by value, because the coroutine goes on after the caller's vector may be gone.
Task<> OfferShower::Show(std::vector<std::string> productIds, OfferPlaces place, unsigned queue)
{
    const bool setPause = _offersDataHolder.GetOfferPlaceConfig(place).setPause;
    for (const std::string& id : productIds)
    {
        const OfferConfig* offer = _offersDataHolder.GetOfferData(id);
        // An unknown id gets BaseOfferPopup here too, but is skipped just below.
        const WindowType type = offer == nullptr || offer->customWindowType == WindowType::Undefined
            ? WindowType::BaseOfferPopup
            : offer->customWindowType;
        if (offer == nullptr || !ShopWindows::CanLeadTo(type))
        {
            Log::Error("the offer " + id + " has no window that may be opened");
            continue;
        }
        _currentShowingOffer = type;
        const OfferWindowOpenData openData{id, place == OfferPlaces::LoadingScreen, setPause};
        // One that is refused or breaks counts as closed.
        if (co_await _windowHandler.OpenWindowAndWait(type, openData) && queue == _queue)
        {
            Event1(place);
            // A newer request ends the wait even if the window stays open.
            co_await Until([this, type, queue] { return queue != _queue || !_windowHandler.IsOpenOrOpening(type); });
        }
        // An outdated pass leaves _currentShowingOffer and the lock as they are, since both may
        // already belong to its successor.
        if (queue != _queue)
            co_return;
        _currentShowingOffer = WindowType::Undefined;
    }
    // Reached also when the list is empty or each offer in it was skipped.
    _lockedOfferPlace = OfferPlaces::None;
}

void OfferShower::CloseCurrentOffer()
{
    // Raised before the window closes, so that Show takes the closing as its end and not as the
    // turn of the next offer.
    ++_queue;
    const WindowType offer = std::exchange(_currentShowingOffer, WindowType::Undefined);
    if (offer != WindowType::Undefined && _windowHandler.IsOpen(offer))
        _windowHandler.CloseWindow(offer);
}

Task<> OfferPlace::Begin()
{
    co_await Until(
        [this]
        {
            return _processController.IsProcessed() && !_windowHandlerWrapper.IsShowingWindowQueue
                && _offersDataHolder.IsInit();
        });
    co_await OnInitialize();
}

void OfferPlace::CheckTrigger(int occasion)
{
    const int frequency = _offersDataHolder.GetOfferPlaceConfig(_currentPlace).frequencyShow;
    // 0 turns the place off and must be ruled out before the division. With 3, the occasions 3, 6
    // and 9 trigger; with 1, each does.
    if (frequency != 0 && occasion % frequency == 0)
        Trigger();
}

void OfferPlace::Trigger()
{
    // An occasion refused here is not kept: with a frequency of 3 and no internet at the 3rd, the
    // next chance is the 6th.
    if (_internetStatus.HasInternet() && _offersDataHolder.CanTrigger())
        _offersDataHolder.TriggerOffer(_currentPlace);
}

MainMenuOfferPlace::MainMenuOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
    ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper, ISceneController& sceneController,
    SettingsHolder& settingsHolder)
    : OfferPlace(OfferPlaces::StartMainMenu, offersDataHolder, internetStatus, processController, windowHandlerWrapper)
    , _sceneController(sceneController)
    , _settingsHolder(settingsHolder)
    , _wasShown(offersDataHolder.WasShown)
{
}

Task<> MainMenuOfferPlace::OnInitialize()
{
    // Has to come before CheckTrigger, which takes both the frequency and the offer from
    // _currentPlace.
    if (_sceneController.LastSceneName() == Scenes::StartScene) // known once the menu is the active scene
        _currentPlace = OfferPlaces::FirstStartMainMenu;
    // False at construction and true now means that an offer came up in between, and a second one
    // shouldn't follow at once.
    const bool isGreeted = _offersDataHolder.WasShown && !_wasShown; // by the special offer
    if (_offersDataHolder.HasPlayed() && !isGreeted)
        CheckTrigger(_settingsHolder.Data().countMainMenuLoad);
    co_return;
}

Task<> AfterLoadLevelOfferPlace::OnInitialize()
{
    static int loads = 0; // of the run
    // Read before the wait, so a tutorial that ends while the level loads still counts as one.
    const bool isTutorial = _globalDataHolder.Data().isTutorialActive;
    co_await Until([this] { return _loader.IsLoaded() && !_windowHandlerWrapper.IsOpen(WindowType::LoadingWindow); });
    // Told during a tutorial as well, which leaves out just the count and the trigger.
    _offersDataHolder.EnterLevel(_sceneController.ActiveSceneName());
    if (!isTutorial)
        CheckTrigger(++loads);
}

Task<> LoadingScreenOfferPlace::OnInitialize()
{
    static int screens = 0; // of the run
    // Leaves before the count, so the loading screens of a tutorial use up no occasions.
    if (_globalDataHolder.Data().isTutorialActive)
        co_return;
    co_await Until([this] { return _windowHandlerWrapper.IsOpen(WindowType::LoadingWindow); });
    CheckTrigger(++screens);
}

void AfterRebornOfferPlace::OnEvent(EventTag<IRebornPlayerEvent>)
{
    static int revivals = 0; // of the run
    CheckTrigger(++revivals);
}

Task<> PushNotificationOfferPlace::OnInitialize()
{
    _isInit = true;
    co_return;
}

Task<> PushNotificationOfferPlace::ShowOffer()
{
    _offerShower.CloseCurrentOffer();
    // Keeps the other places from opening offers of their own during the wait below.
    _offerShower.LockOfferPlace(OfferPlaces::Notification);
    co_await Until([this] { return _isInit; });
    Trigger();
}

void BaseLevelOfferPlacesInstaller::Install(Container& container)
{
    // Eager, because the shower subscribes in its constructor and none of the places bound here
    // asks for it.
    container.Bind<IPublisher<>, OfferShower>().To<OfferShower>().Eager();
    container.BindWithInterfaces<AfterRebornOfferPlace>().Eager();
    container.BindWithInterfaces<AfterLoadLevelOfferPlace>().Eager();
    container.BindWithInterfaces<LoadingScreenOfferPlace>().Eager();
}

void MainMenuOfferPlacesInstaller::Install(Container& container)
{
    container.Bind<IPublisher<>, OfferShower>().To<OfferShower>().Eager();
    container.BindWithInterfaces<MainMenuOfferPlace>().Eager();
    container.BindWithInterfaces<PushNotificationOfferPlace>().Eager();
}
