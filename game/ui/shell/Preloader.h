/*
 * Declares the loading screen with its view, and the initializer that opens it at the start. The
 * bool passed as open data decides between starting the game and covering a menu that is still
 * loading. The controller runs its private tasks in sequence and moves the view's bar as they
 * advance; only PreloadResources runs beside the others and reports through
 * _preloadResourcesProgress.
 */
#pragma once

#include "game/core/country/LocaleHolder.h"
#include "game/core/flow/ILoader.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/configuration/CloudServicesFacade.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/WindowType.h"

class AudioEventSystem;
class GlobalDataHolder;
class Image;
class Preloader;
class SceneController;
class SelectAdModeProvider;
class SessionDataHolder;
class Slider;
class WindowHandlerWrapper;
struct IAdvertisementHandler;
struct IAuthenticateUser;

// Opens the preloader once the start scene stands.
class PreloaderLoader : public Implements<IInitializable>
{
public:
    explicit PreloaderLoader(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    // The data must be a plain bool, since Open looks for exactly that type.
    void Initialize() override { _windowHandler.OpenWindow(WindowType::Preloader, false); }

private:
    IWindowHandler& _windowHandler;
};

class PreloaderView : public ViewUi<Preloader>
{
public:
    Task<> Initialize() override;
    // Takes a share from 0 to 1 and also shows the container, so a call after HideProgressBar
    // brings the bar back.
    void UpdateProgressBarView(float progress);
    void HideProgressBar();
    void SetAsFake();

private:
    Ref<SceneObject> progressBarContainer;
    Ref<Slider> loadingBar;
    Ref<Image> _background;
    // Used when the session data remembers no earlier background.
    std::string _defaultBackgroundPath;
    Service<SessionDataHolder> _sessionDataHolder{this};
    BOOST_DESCRIBE_CLASS(
        PreloaderView, (ScenarioView), (), (), (progressBarContainer, loadingBar, _background, _defaultBackgroundPath))
};

// Opened with false: starts the services one after another behind a progress bar, shows what the player has to know
// first, then loads the main menu. A service that fails or keeps silent is done without; only the player may take his
// time. With true, in the main menu: covers it until it is ready.
class Preloader : public Extends<Controller<PreloaderView>>
{
public:
    Preloader(PreloaderView& view, IWindowHandler& windowHandler, ZelkGroup::Configs::IConfigHolder& remoteConfig,
        WindowHandlerWrapper& windowHandlerWrapper, CloudServicesFacade& cloudServicesFacade,
        InternetCheckerController& internetChecker, ILocaleHolder& localeHolder, ILoader* loader,
        ProcessController* processController, AssetCatalogProvider& assetCatalogProvider, AudioEventSystem& audioSystem,
        SceneController& sceneController, IAdvertisementHandler& advertisementHandler,
        GlobalDataHolder& globalDataHolder, IAuthenticateUser& authenticateUser,
        SelectAdModeProvider* selectAdModeProvider);
    void Open(const std::any& openData) override;

private:
    // Open starts this or StartGame without awaiting it, and both go on using the controller, so
    // it must live until they end.
    Task<> CoverUntilLoaded();
    Task<> OfferAnotherTry();
    Task<> StartGame();
    Task<> StartServices();
    Task<> AskConsent();
    Task<> PreloadResources();
    Task<> ShowPopups();
    Task<> CheckPrivacyPolicy();
    Task<> SelectAdMode();
    Task<> SignIn();
    // Takes its arguments by value, because a coroutine can outlive the temporaries of its caller.
    Task<> WaitFor(std::string service, Task<> answer);
    // The copy must share its state with the caller's Cancellation, as the caller waits on its own
    // one.
    Task<> GiveUp(Cancellation waiting);
    Task<> LoadSceneAsync();

    ZelkGroup::Configs::IConfigHolder& _remoteConfig;
    WindowHandlerWrapper& _windowHandlerWrapper;
    CloudServicesFacade& _cloudServicesFacade;
    InternetCheckerController& _internetChecker;
    ILocaleHolder& _localeHolder;
    // May be null; Open then starts the game even when asked for a cover. When it is given,
    // _processController must be given too, as CoverUntilLoaded uses both.
    ILoader* _loader;
    ProcessController* _processController;
    AssetCatalogProvider& _assetCatalogProvider;
    AudioEventSystem& _audioSystem;
    SceneController& _sceneController;
    IAdvertisementHandler& _advertisementHandler;
    GlobalDataHolder& _globalDataHolder;
    IAuthenticateUser& _authenticateUser;
    // May be null; SelectAdMode is then skipped.
    SelectAdModeProvider* _selectAdModeProvider;
    // Runs from 0 to 1: PreloadResources writes it after each of its two steps, and StartGame
    // reads it once a frame. After a failure it stays where it was.
    float _preloadResourcesProgress = 0;
};
