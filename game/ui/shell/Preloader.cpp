/*
 * Runs the loading screen in one of two ways, chosen by Open. StartGame preloads assets while the
 * services start one by one, then goes through popups, privacy policy, advert choice and sign-in,
 * and loads the menu scene. CoverUntilLoaded hides a menu that is still loading, and after a
 * failure shows an error and loads the menu again. The bar is shared out among the phases:
 * services up to 0.33, preloading up to 0.66, the scene up to 0.9.
 */
#include "game/ui/shell/Preloader.h"

#include "engine/scene/SceneManager.h"
#include "engine/ui/Controls.h"
#include "game/core/assets/PreloadedAssets.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Levels.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/services/AuthenticateUser.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/BrokenSceneHandler.h"
#include "game/ui/shell/ErrorPopupData.h"
#include "game/ui/shell/SelectAdModeProvider.h"

REGISTER_COMPONENT(PreloaderView)

namespace
{
    // What each phase fills the bar up to.
    constexpr float tasksEnd = 0.33f, preloadEnd = 0.66f, sceneEnd = 0.9f;
    constexpr int coverOrder = 999;
    constexpr double longestSilence = 4; // seconds that a service may take
}

Task<> PreloaderView::Initialize()
{
    const auto last = _sessionDataHolder->Data().lastLoadingBack;
    _background->SetSprite(Assets::Load<Sprite>(last.value_or("").empty() ? _defaultBackgroundPath : *last));
    HideProgressBar();
    co_return;
}

void PreloaderView::UpdateProgressBarView(float progress)
{
    progressBarContainer->SetActive(true);
    loadingBar->SetValue(progress);
}

void PreloaderView::HideProgressBar() { progressBarContainer->SetActive(false); }

void PreloaderView::SetAsFake()
{
    // Puts the cover above canvases with a lower order. The bar then stands at 0.9, where
    // LoadSceneAsync leaves it, so it doesn't seem to jump back.
    GetCanvas().SetSortingOrder(coverOrder);
    UpdateProgressBarView(sceneEnd);
}

Preloader::Preloader(PreloaderView& view, IWindowHandler& windowHandler,
    ZelkGroup::Configs::IConfigHolder& remoteConfig, WindowHandlerWrapper& windowHandlerWrapper,
    CloudServicesFacade& cloudServicesFacade, InternetCheckerController& internetChecker, ILocaleHolder& localeHolder,
    ILoader* loader, ProcessController* processController, AssetCatalogProvider& assetCatalogProvider,
    AudioEventSystem& audioSystem, SceneController& sceneController, IAdvertisementHandler& advertisementHandler,
    GlobalDataHolder& globalDataHolder, IAuthenticateUser& authenticateUser, SelectAdModeProvider* selectAdModeProvider)
    : Extends(view, windowHandler)
    , _remoteConfig(remoteConfig)
    , _windowHandlerWrapper(windowHandlerWrapper)
    , _cloudServicesFacade(cloudServicesFacade)
    , _internetChecker(internetChecker)
    , _localeHolder(localeHolder)
    , _loader(loader)
    , _processController(processController)
    , _assetCatalogProvider(assetCatalogProvider)
    , _audioSystem(audioSystem)
    , _sceneController(sceneController)
    , _advertisementHandler(advertisementHandler)
    , _globalDataHolder(globalDataHolder)
    , _authenticateUser(authenticateUser)
    , _selectAdModeProvider(selectAdModeProvider)
{
}

void Preloader::Open(const std::any& openData)
{
    // The pointer form of any_cast gives null for anything but a bool, so missing or different
    // data starts the game, just as false does.
    const auto* isCover = std::any_cast<bool>(&openData);
    if (isCover != nullptr && *isCover && _loader != nullptr)
        CoverUntilLoaded();
    else
        StartGame();
}

Task<> Preloader::CoverUntilLoaded()
{
    ConcreteView.SetAsFake();
    const auto hasFailed = [this] { return _processController->HasFailed() || _loader->HasFailed(); };
    // Failure is part of the condition, or the cover would wait for ever for a load that can no
    // longer finish.
    co_await Until([&] { return hasFailed() || (_loader->IsLoaded() && _processController->IsProcessed()); });
    co_await NextFrame();
    // Asked again because the wait ends on failure as well as success, and a failure may also come
    // in during the extra frame.
    if (hasFailed())
        co_return co_await OfferAnotherTry();
    _loader->HandleCloseLoadingPopup();
    _advertisementHandler.HideBanner();
    _windowHandlerWrapper.InitializeMultiTouchBlocked();
    Close();
}

Task<> Preloader::OfferAnotherTry()
{
    // This returns when the popup has opened, not when it has closed, hence the second wait. If it
    // couldn't open, that wait ends at once and the menu is loaded straight away.
    co_await WindowHandler.OpenWindowAndWait(WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::MENU_FAILED()});
    co_await Until([this] { return !WindowHandler.IsOpen(WindowType::ErrorPopup); }); // by its button or the back key
    _sceneController.LoadMainMenu();
}

Task<> Preloader::StartGame()
{
    // Real time, so a pause or a changed time scale doesn't distort the measured duration.
    const double start = FrameLoop::Current().GetClock().realTime;
    co_await NextFrame();
    // Started but not awaited, so it runs beside the services; the loop below waits for what is
    // left of it.
    Task<> preloading = PreloadResources();
    co_await StartServices();
    while (!preloading.IsDone()) // also when it has failed: the game does without
    {
        ConcreteView.UpdateProgressBarView(tasksEnd + _preloadResourcesProgress * (preloadEnd - tasksEnd));
        co_await NextFrame();
    }
    Log::Warning("[Preload Time]" + std::to_string(FrameLoop::Current().GetClock().realTime - start));
    co_await ShowPopups();
    co_await CheckPrivacyPolicy();
    co_await SelectAdMode();
    co_await NextFrame();
    // Not awaited: the advert can load while SignIn waits, and is shown only afterwards.
    _advertisementHandler.LoadAppOpenAd();
    co_await SignIn();
    co_await _advertisementHandler.TryShowAppOpenAd(true); // it has time limits of its own
    co_await LoadSceneAsync();
}

Task<> Preloader::StartServices()
{
    // As tasks, so that WaitFor hears of their errors, too.
    const std::pair<const char*, Task<> (*)(Preloader&)> loadTasks[]
        = {{"consent", [](Preloader& self) { return self.AskConsent(); }},
            {"country", [](Preloader& self) -> Task<> { co_return self._localeHolder.Init(); }},
            {"online services",
                [](Preloader& self) -> Task<>
                {
                    self._cloudServicesFacade.Init();
                    co_return;
                }},
            {"internet", [](Preloader& self) -> Task<> { co_return self._internetChecker.StartInternetChecking(); }},
            {"adverts", [](Preloader& self) -> Task<> { co_return self._advertisementHandler.InitializeAds(); }}};
    constexpr std::size_t count = std::size(loadTasks);
    for (std::size_t i = 0; i < count; ++i) // one a frame
    {
        // Goes by position, so the adverts must stay the last entry in the table; a service added
        // behind them would take over this wait for the remote config.
        if (i + 1 == count && !_remoteConfig.IsInit()) // it has a time limit of its own; adverts go by it
            co_await Until([this] { return _remoteConfig.IsInit(); });
        // The bar shows the services already dealt with: of five, the third (i = 2) starts at 0.33
        // * 2 / 5 = 0.132, and the full 0.33 is set after the loop.
        ConcreteView.UpdateProgressBarView(tasksEnd * float(i) / float(count));
        // The function is called only here, so a service starts when the one before it has
        // answered, failed or been given up.
        co_await WaitFor(loadTasks[i].first, loadTasks[i].second(*this));
        co_await NextFrame();
    }
    ConcreteView.UpdateProgressBarView(tasksEnd);
}

Task<> Preloader::AskConsent()
{
    co_await _advertisementHandler.RequestATTrackingStatus();
    // Once the flow has been shown, the policy counts as accepted and CheckPrivacyPolicy opens no
    // window. With any other status the flag stays as it was.
    if (co_await _advertisementHandler.TryShowConsentFlow() == ConsentFlowShowStatus::Showed)
        _globalDataHolder.Data().privacyPolicyAccepted = true;
}

Task<> Preloader::WaitFor(std::string service, Task<> answer)
{
    const Cancellation waiting;
    // Not awaited: it runs beside the answer and cancels after four real seconds. Each call has a
    // Cancellation of its own, so a late timer can't cut short the wait for the next service.
    GiveUp(waiting);
    try
    {
        // Ends with the answer, its error or the cancellation, whichever comes first. Errors go to
        // the log and not to the caller, so one broken service doesn't stop StartServices.
        co_await answer.Unless(waiting);
    }
    catch (const std::exception& error)
    {
        Log::Warning("The game starts without " + service + ": " + error.what());
    }
    // A task that failed counts as done and was logged above, so this line is for a service that
    // stayed silent.
    if (!answer.IsDone())
        Log::Warning("The game starts without " + service + ": no answer");
}

Task<> Preloader::GiveUp(Cancellation waiting)
{
    co_await RealSeconds(longestSilence);
    waiting.Cancel();
}

Task<> Preloader::PreloadResources()
{
    PreloadedAssets& assets = PreloadedAssets::Instance();
    co_await assets.Preload(_assetCatalogProvider, PreloadKind::Sprites, Const::PreloadSprites);
    // Sprites count as half of this phase: StartGame turns 0.5 into 0.33 + 0.5 * 0.33 = 0.495.
    // While the services are still starting, the value is only stored and the bar doesn't show it.
    _preloadResourcesProgress = 0.5f;
    co_await assets.Preload(_assetCatalogProvider, PreloadKind::Templates, Const::PreloadTemplates);
    _preloadResourcesProgress = 1;
}

Task<> Preloader::ShowPopups()
{
    _windowHandlerWrapper.PopulateQueue();
    if (_windowHandlerWrapper.PopupsToShow() == 0)
        co_return;
    co_await _windowHandlerWrapper.OpenMostPrioritizedWindow(true);
    // The call above doesn't wait for the whole queue, so the flag is watched until the last popup
    // is through.
    co_await Until([this] { return !_windowHandlerWrapper.IsShowingWindowQueue; });
}

// Usually the queue has asked already. But it rests after some popups, and may be refused one.
Task<> Preloader::CheckPrivacyPolicy()
{
    // Closing the window without accepting opens it again. If it can't be opened, the await gives
    // false and ends the loop, which would otherwise spin without end.
    while (!_globalDataHolder.Data().privacyPolicyAccepted
        && co_await WindowHandler.OpenWindowAndWait(WindowType::PrivacyPolicy))
        co_await Until([this] { return !WindowHandler.IsOpen(WindowType::PrivacyPolicy); });
}

Task<> Preloader::SelectAdMode()
{
    // The quick tests come first, because CanShowAtLaunchApp may wait seconds for the store.
    if (_selectAdModeProvider != nullptr && _internetChecker.HasInternet()
        && co_await _selectAdModeProvider->CanShowAtLaunchApp())
        co_await _selectAdModeProvider->ShowPopup();
}

Task<> Preloader::SignIn()
{
    co_await NextFrame();
    _authenticateUser.Authenticate();
    const Cancellation waiting;
    GiveUp(waiting);
    const auto isAnswered
        = [this] { return _authenticateUser.AuthenticationStatus() != AuthenticationStatus::Autenticating; };
    // Any status other than the pending one counts as an answer, a refusal too. After four seconds
    // without one the start goes on regardless.
    co_await Until(isAnswered).Unless(waiting);
    co_await NextFrame();
}

Task<> Preloader::LoadSceneAsync()
{
    const auto load = SceneManager::Current().Load(Scenes::MenuScene, {LoadMode::Replacing, true, 100});
    if (load == nullptr)
        co_return BrokenSceneHandler::GiveUp();
    while (!load->IsDone())
    {
        // Half a load shows as 0.66 + 0.5 * 0.24 = 0.78.
        ConcreteView.UpdateProgressBarView(preloadEnd + load->GetProgress() * (sceneEnd - preloadEnd));
        co_await NextFrame();
    }
    ConcreteView.HideProgressBar();
    // The banks are awaited before Activate, so the scene's sounds are there when it begins.
    co_await _audioSystem.LoadBanks(Const::LevelAudioBanks(load->GetName()));
    load->Activate();
}
