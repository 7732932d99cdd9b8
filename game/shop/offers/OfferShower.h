/*
 * Ties offers to moments of the game and shows them in a queue. OfferPlace starts a wait in
 * Initialize that ends in OnInitialize, where a derived place may wait for its own moment before
 * it counts an occasion; two places act on events instead. Triggers go to OffersDataHolder, whose
 * event OfferShower follows, so most places know nothing of the shower. PushNotificationOfferPlace
 * does know it, because it has to clear the way for its own offer first.
 */
#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/core/events/Publisher.h"
#include "game/core/flow/ILoader.h"
#include "game/menu/notifications/CommandManager.h"
#include "game/player/RebornHandler.h"
#include "game/shop/offers/OffersConfig.h"

enum class WindowType : int;

class GlobalDataHolder;
class OffersDataHolder;
class ProcessController;
class SceneController;
class SettingsHolder;
class WindowHandlerWrapper;
struct IInternetStatus;
struct ISceneController;
struct IWindowHandler;

struct IShowOfferEvent : IEvent<IShowOfferEvent, OfferPlaces> // a window of it has opened
{
};

// Opens the drawn offers, each when the one before has closed.
class OfferShower : public Implements<IPublisher<IShowOfferEvent>>
{
public:
    // Requests are heard from construction on, as the subscription is made there.
    OfferShower(OffersDataHolder& offersDataHolder, IWindowHandler& windowHandler);

    void CloseCurrentOffer(); // and forgets those that would follow
    void LockOfferPlace(OfferPlaces place) { _lockedOfferPlace = place; } // until all of its offers were shown

private:
    // An accepted request replaces the running one instead of joining its end. It doesn't close a
    // window that is already open.
    void ShowOffer(const std::vector<std::string>& productIds, OfferPlaces place);
    // One pass over a list. It keeps its own number in queue and ends when _queue differs after a
    // wait.
    Task<> Show(std::vector<std::string> productIds, OfferPlaces place, unsigned queue);

    OffersDataHolder& _offersDataHolder;
    IWindowHandler& _windowHandler;
    // The enum is only declared in this header, so its values can't be named here and the braces
    // start it at 0.
    WindowType _currentShowingOffer{};
    // None lets each place through, another value just the place it names.
    OfferPlaces _lockedOfferPlace = OfferPlaces::None;
    // Number of the latest pass. It is only compared for equality, so running over to 0 does no
    // harm.
    unsigned _queue = 0;
};

// A moment at which an offer may come: when its scene has started and the popups of the start are gone.
class OfferPlace : public Implements<IInitializable>
{
public:
    // Returns at the first wait of Begin, which then goes on by itself.
    void Initialize() override { Begin(); }

protected:
    OfferPlace(OfferPlaces currentPlace, OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper)
        : _windowHandlerWrapper(windowHandlerWrapper)
        , _currentPlace(currentPlace)
        , _offersDataHolder(offersDataHolder)
        , _internetStatus(internetStatus)
        , _processController(processController)
    {
    }
    // Runs after the waits of Begin and may wait for more. A place that acts on events can leave
    // it empty.
    virtual Task<> OnInitialize() = 0;
    // A count of 0 would divide evenly by any frequency and trigger at once.
    void CheckTrigger(int occasion); // they are counted from 1
    void Trigger(); // whatever the count

    WindowHandlerWrapper& _windowHandlerWrapper;
    // Not const, because MainMenuOfferPlace changes it before it checks for a trigger.
    OfferPlaces _currentPlace;
    OffersDataHolder& _offersDataHolder;

private:
    Task<> Begin();

    IInternetStatus& _internetStatus;
    ProcessController& _processController;
};

// The menu: after the start of the game, or after a return to it.
class MainMenuOfferPlace : public OfferPlace
{
public:
    MainMenuOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper,
        ISceneController& sceneController, SettingsHolder& settingsHolder);

protected:
    Task<> OnInitialize() override;

private:
    ISceneController& _sceneController;
    // Holds the number of menu loads, so this place keeps no count of its own.
    SettingsHolder& _settingsHolder;
    const bool _wasShown; // an offer of this run, before this visit
};

// A level stands.
class AfterLoadLevelOfferPlace : public OfferPlace
{
public:
    AfterLoadLevelOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper,
        SceneController& sceneController, GlobalDataHolder& globalDataHolder, ILoader& loader)
        : OfferPlace(
            OfferPlaces::AfterLoadLevel, offersDataHolder, internetStatus, processController, windowHandlerWrapper)
        , _sceneController(sceneController)
        , _globalDataHolder(globalDataHolder)
        , _loader(loader)
    {
    }

protected:
    // Waits until the loader is done and the loading window is gone, so that the offer doesn't
    // come up beneath it.
    Task<> OnInitialize() override;

private:
    SceneController& _sceneController;
    GlobalDataHolder& _globalDataHolder;
    ILoader& _loader;
};

// Takes each loading window outside a tutorial as an occasion. The offer comes while that window
// is open, which is why OfferShower marks offers of this place as top windows.
class LoadingScreenOfferPlace : public OfferPlace
{
public:
    LoadingScreenOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper,
        GlobalDataHolder& globalDataHolder)
        : OfferPlace(
            OfferPlaces::LoadingScreen, offersDataHolder, internetStatus, processController, windowHandlerWrapper)
        , _globalDataHolder(globalDataHolder)
    {
    }

protected:
    Task<> OnInitialize() override;

private:
    GlobalDataHolder& _globalDataHolder;
};

// Takes each revival as an occasion, in a tutorial too. The event arrives directly and doesn't
// wait for Begin.
class AfterRebornOfferPlace : public Extends<OfferPlace, IRebornPlayerEvent>
{
public:
    AfterRebornOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper)
        : Extends(OfferPlaces::AfterReborn, offersDataHolder, internetStatus, processController, windowHandlerWrapper)
    {
    }
    void OnEvent(EventTag<IRebornPlayerEvent>) override;

protected:
    Task<> OnInitialize() override { co_return; }
};

// A notification that the player has tapped.
class PushNotificationOfferPlace : public Extends<OfferPlace, IPushNotifyShowOfferEvent>
{
public:
    PushNotificationOfferPlace(OffersDataHolder& offersDataHolder, IInternetStatus& internetStatus,
        ProcessController& processController, WindowHandlerWrapper& windowHandlerWrapper, OfferShower& offerShower)
        : Extends(OfferPlaces::Notification, offersDataHolder, internetStatus, processController, windowHandlerWrapper)
        , _offerShower(offerShower)
    {
    }
    // A tap that comes early is not lost: ShowOffer waits until _isInit is set.
    void OnEvent(EventTag<IPushNotifyShowOfferEvent>) override { ShowOffer(); }

protected:
    // Only notes that the waits of Begin are over. The trigger itself belongs to ShowOffer.
    Task<> OnInitialize() override;

private:
    Task<> ShowOffer();
    // Must be the shower that listens to the same OffersDataHolder, or the lock would hold back
    // nothing.
    OfferShower& _offerShower;
    bool _isInit = false;
};

// Binds the places that can occur in a level, together with a shower for them.
struct BaseLevelOfferPlacesInstaller : Object
{
    void Install(Container& container);
};
// The place for notifications is bound here and not for levels. It shares the shower bound beside
// it.
struct MainMenuOfferPlacesInstaller : Object
{
    void Install(Container& container);
};
