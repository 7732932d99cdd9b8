#include "game/ui/shell/Preloader.h"

#include "engine/scene/SceneManager.h"
#include "engine/ui/Controls.h"
#include "game/core/assets/PreloadedAssets.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Levels.h"
#include "game/core/flow/BrokenSceneHandler.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/ui/framework/WindowHandlerWrapper.h"
#include "game/ui/shell/ErrorPopupData.h"

REGISTER_COMPONENT(PreloaderView)

namespace
{
    // What each phase fills the bar up to.
    constexpr float tasksEnd = 0.33f, preloadEnd = 0.66f, sceneEnd = 0.9f;
    constexpr int coverOrder = 999;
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
    GetCanvas().SetSortingOrder(coverOrder);
    UpdateProgressBarView(sceneEnd);
}

Preloader::Preloader(PreloaderView& view, IWindowHandler& windowHandler,
    ZelkGroup::Configs::IConfigHolder& remoteConfig, WindowHandlerWrapper& windowHandlerWrapper,
    CloudServicesFacade& cloudServicesFacade, InternetCheckerController& internetChecker, ILocaleHolder& localeHolder,
    ILoader* loader, ProcessController* processController, AssetCatalogProvider& assetCatalogProvider,
    AudioEventSystem& audioSystem, SceneController& sceneController)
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
{
}

void Preloader::Open(const std::any& openData)
{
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
    co_await Until([&] { return hasFailed() || (_loader->IsLoaded() && _processController->IsProcessed()); });
    co_await NextFrame();
    if (hasFailed())
        co_return co_await OfferAnotherTry();
    _loader->HandleCloseLoadingPopup();
    _windowHandlerWrapper.InitializeMultiTouchBlocked();
    Close();
}

Task<> Preloader::OfferAnotherTry()
{
    co_await WindowHandler.OpenWindowAndWait(WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::MENU_FAILED()});
    co_await Until([this] { return !WindowHandler.IsOpen(WindowType::ErrorPopup); }); // by its button or the back key
    _sceneController.LoadMainMenu();
}

Task<> Preloader::StartGame()
{
    const double start = FrameLoop::Current().GetClock().realTime;
    co_await NextFrame();
    Task<> preloading = PreloadResources();
    ConcreteView.UpdateProgressBarView(0);
    const std::function<void()> loadTasks[] = {[this] { _localeHolder.Init(); },
        [this] { _cloudServicesFacade.Init(); }, [this] { _internetChecker.StartInternetChecking(); }};
    for (std::size_t i = 0; i < std::size(loadTasks); ++i) // one a frame
    {
        loadTasks[i]();
        co_await NextFrame();
        ConcreteView.UpdateProgressBarView(tasksEnd * float(i + 1) / float(std::size(loadTasks) + 1));
    }
    if (!_remoteConfig.IsInit())
        co_await Until([this] { return _remoteConfig.IsInit(); });
    co_await NextFrame();
    ConcreteView.UpdateProgressBarView(tasksEnd);
    while (!preloading.IsDone()) // also when it has failed: the game does without
    {
        ConcreteView.UpdateProgressBarView(tasksEnd + _preloadResourcesProgress * (preloadEnd - tasksEnd));
        co_await NextFrame();
    }
    Log::Warning("[Preload Time]" + std::to_string(FrameLoop::Current().GetClock().realTime - start));
    co_await ShowPopups();
    co_await LoadSceneAsync();
}

Task<> Preloader::PreloadResources()
{
    PreloadedAssets& assets = PreloadedAssets::Instance();
    co_await assets.Preload(_assetCatalogProvider, PreloadKind::Sprites, Const::PreloadSprites);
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
    co_await Until([this] { return !_windowHandlerWrapper.IsShowingWindowQueue; });
}

Task<> Preloader::LoadSceneAsync()
{
    const auto load = SceneManager::Current().Load(Scenes::MenuScene, {LoadMode::Replacing, true, 100});
    if (load == nullptr)
        co_return BrokenSceneHandler::GiveUp();
    while (!load->IsDone())
    {
        ConcreteView.UpdateProgressBarView(preloadEnd + load->GetProgress() * (sceneEnd - preloadEnd));
        co_await NextFrame();
    }
    ConcreteView.HideProgressBar();
    co_await _audioSystem.LoadBanks(Const::LevelAudioBanks(load->GetName()));
    load->Activate();
}
