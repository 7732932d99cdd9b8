#include "game/ui/shell/LoadingWindow.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Levels.h"
#include "game/levels/space/ship/PlayerHealthBar.h"
#include "game/ui/framework/WindowHandlerWrapper.h"

REGISTER_COMPONENT(LoadingWindowView)
REGISTER_COMPONENT(SpaceArcadeLoadingWindowView)

Task<> LoadingWindowView::Initialize()
{
    tapPanel->clicked.Add(this, [this] { Event1(); });
    tapPanel->GetObject().SetActive(false);
    _lastBackgroundPath = _backgrounds[std::size_t(Random::Range(0, int(_backgrounds.size())))];
    backGround->SetSprite(Assets::Load<Sprite>(_lastBackgroundPath));
    co_return;
}

void LoadingWindowView::OnFrame()
{
    if (Input::IsAnyKeyPressed() && Pointers::Current().IsReachable(tapPanel->GetObject()))
        Event1();
}

void LoadingWindowView::EnableProgressBar(bool isEnabled) { progressBarHolder->SetActive(isEnabled); }

void LoadingWindowView::SetProgressValue(float value) { _progressBar->SetValue(value); }

void SpaceArcadeLoadingWindowView::SetProgressValue(float value)
{
    const auto lit = std::size_t(std::lround(value * float(progressSegments.size())));
    for (std::size_t i = 0; i < progressSegments.size(); ++i)
        progressSegments[i]->UpdateView(i < lit);
}

void LoadingWindowView::ShowTapPanel()
{
    tapPanel->GetObject().SetActive(true);
    tapText->SetTerm("LOADING_CONTINUE");
}

void LoadingWindowView::ShowFailure()
{
    tapPanel->GetObject().SetActive(true);
    tapText->SetTerm("LOADING_FAILED");
}

LoadingWindow::LoadingWindow(LoadingWindowView& view, IWindowHandler& windowHandler,
    WindowHandlerWrapper& windowHandlerWrapper, SceneController& sceneController, TimeManager& timeManager,
    ILoader* levelLoader, ProcessController* processController, AudioEventSystem& audioSystem,
    SessionDataHolder& sessionDataHolder)
    : Extends(view, windowHandler)
    , _windowHandlerWrapper(windowHandlerWrapper)
    , _sceneController(sceneController)
    , _timeManager(timeManager)
    , _levelLoader(levelLoader)
    , _processController(processController)
    , _audioSystem(audioSystem)
    , _sessionDataHolder(sessionDataHolder)
{
}

void LoadingWindow::Open(const std::any& openData)
{
    _loadingWindowOpenData = std::any_cast<LoadingWindowOpenData>(openData);
    if (_loadingWindowOpenData.IsFakeLoading)
        FakeLoadScene();
    else
        LoadScene();
    _sessionDataHolder.Data().lastLoadingBack = ConcreteView.LastBackgroundPath();
}

Task<> LoadingWindow::FakeLoadScene()
{
    ConcreteView.SetAsFake();
    ConcreteView.EnableProgressBar(true);
    const auto isReady
        = [this] { return HasFailed() || (_levelLoader->IsLoaded() && _processController->IsProcessed()); };
    if (!isReady())
        co_await Until(isReady);
    ConcreteView.EnableProgressBar(false);
    if (HasFailed())
        ConcreteView.ShowFailure();
    else
        ConcreteView.ShowTapPanel();
    Opening.Pause(_timeManager);
}

Task<> LoadingWindow::LoadScene()
{
    Physics::SetSimulated(false);
    std::shared_ptr<SceneLoad> load;
    Log::Guard([&] { load = _sceneController.LoadLevelToLoad(); });
    if (load == nullptr) // there is no such level
    {
        co_await Until([this] { return _sceneController.CanLoad(); });
        co_return _sceneController.LoadMainMenu();
    }
    ConcreteView.SetProgressValue(0);
    if (!load->IsDone())
    {
        for (float progress = 0; progress < 0.99f;) // at a pace one can follow
        {
            progress += 0.3f * float(FrameLoop::Current().GetClock().step);
            ConcreteView.SetProgressValue(progress);
            co_await NextFrame();
        }
        if (!load->IsDone())
            co_await Until([load] { return load->IsDone(); });
    }
    co_await _audioSystem.LoadBanks(Const::LevelAudioBanks(load->GetName()));
    load->Activate();
}

void LoadingWindow::OnEvent(EventTag<LoadingWindowEvents::ICloseBtnClick>)
{
    if (!_loadingWindowOpenData.IsFakeLoading || std::exchange(_isOneTap, true))
        return;
    Physics::SetSimulated(true);
    if (HasFailed())
        return _sceneController.LoadMainMenu();
    _levelLoader->HandleCloseLoadingPopup();
    _windowHandlerWrapper.InitializeMultiTouchBlocked();
    Close();
}
