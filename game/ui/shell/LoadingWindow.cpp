/*
 * Runs the loading windows, written as templates over their controllers and views. Open chooses
 * between two paths: a real load fills the bar, waits for the scene and its audio banks and then
 * activates it, while a fake one covers a scene that is already there until it is ready or has
 * failed, and then asks for a tap. The real load switches physics off and the accepted tap on the
 * fake one switches it on again, so the two depend on each other.
 */
#include "game/ui/shell/LoadingWindow.h"

#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Levels.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowHandlerWrapper.h"

REGISTER_COMPONENT(LoadingWindowView)
REGISTER_COMPONENT(SpaceArcadeLoadingWindowView)

namespace
{
    constexpr int coverOrder = 999;
    constexpr float fullBar = 0.99f, barSpeed = 0.3f; // per second: a pace one can follow
}

template <class TController>
Task<> LoadingWindowViewBase<TController>::Initialize()
{
    tapPanel->clicked.Add(this, [this] { this->Event1(); });
    tapPanel->GetObject().SetActive(false);
    co_return;
}

template <class TController>
void LoadingWindowViewBase<TController>::OnFrame()
{
    // A key and a click can both raise the event; _isOneTap in OnEvent lets only the first one
    // through.
    if (Input::IsAnyKeyPressed() && Pointers::Current().IsReachable(tapPanel->GetObject()))
        this->Event1();
}

template <class TController>
void LoadingWindowViewBase<TController>::ShowTap(const std::string& term)
{
    tapPanel->GetObject().SetActive(true);
    tapText->SetTerm(term);
    constexpr float seconds = 0.8f, faintest = 0.25f;
    // Without this a second call would leave two tweens setting the same alpha. The new one goes
    // to 0.25 in 0.8 seconds and back in another 0.8, without end, and on the real clock, because
    // FakeLoadScene pauses the game right after showing the panel.
    Tween::Kill(*tapText);
    Tween::To(
        *tapText, [this] { return tapText->GetColor().a; }, [this](float alpha) { tapText->SetAlpha(alpha); }, faintest,
        seconds)
        .SetLoops(-1, LoopType::Yoyo)
        .SetClock(TweenClock::Real);
}

// The template bodies live in this source file, so each controller that uses them needs its
// instantiation here, or the program will not link.
template class LoadingWindowViewBase<LoadingWindow>;
template class LoadingWindowViewBase<SpaceArcadeLoadingWindow>;

Task<> LoadingWindowView::Initialize()
{
    co_await LoadingWindowViewBase::Initialize();
    // _backgrounds must hold at least one path, as an element is taken in every case. The choice
    // is remembered because Open writes it to the session data.
    _lastBackgroundPath = _backgrounds[std::size_t(Random::Range(0, int(_backgrounds.size())))];
    backGround->SetSprite(Assets::Load<Sprite>(_lastBackgroundPath));
}

void LoadingWindowView::EnableProgressBar(bool isEnabled) { progressBarHolder->SetActive(isEnabled); }

void LoadingWindowView::SetProgressValue(float value) { _progressBar->SetValue(value); }

void SpaceArcadeLoadingWindowView::SetAsFake()
{
    SetProgressValue(1);
    GetCanvas().SetSortingOrder(coverOrder);
}

void SpaceArcadeLoadingWindowView::SetProgressValue(float value)
{
    // The product is cut down to a whole number: with 10 cells, 0.99 gives 9.9 and lights 9, so
    // the last one needs a full 1. A value a little above 1 lights them all, and the loop still
    // stays within the row.
    const int lit = int(float(progressSegments.size()) * value);
    // Cells are recoloured only when the count changes, not on every frame of the loading loop.
    if (std::exchange(_lastSegmentCount, lit) != lit)
        for (int i = 0; i < int(progressSegments.size()); ++i)
            progressSegments[std::size_t(i)]->SetColor(i < lit ? _activeColor : _disabledColor);
}

template <class TView>
LoadingWindowBase<TView>::LoadingWindowBase(TView& view, ::IWindowHandler& windowHandler,
    WindowHandlerWrapper& windowHandlerWrapper, IAdvertisementHandler& advertisementHandler,
    SceneController& sceneController, TimeManager& timeManager, ILoader* levelLoader,
    ProcessController* processController, AudioEventSystem& audioSystem, SessionDataHolder& sessionDataHolder)
    : LoadingWindowBase::Extends(view, windowHandler)
    , _windowHandlerWrapper(windowHandlerWrapper)
    , _advertisementHandler(advertisementHandler)
    , _sceneController(sceneController)
    , _timeManager(timeManager)
    , _levelLoader(levelLoader)
    , _processController(processController)
    , _audioSystem(audioSystem)
    , _sessionDataHolder(sessionDataHolder)
{
}

template <class TView>
void LoadingWindowBase<TView>::Open(const std::any& openData)
{
    // This form of any_cast throws when openData holds anything but a LoadingWindowOpenData, so
    // even a default opening has to pass one.
    _loadingWindowOpenData = std::any_cast<LoadingWindowOpenData>(openData);
    if (!_advertisementHandler.IsShowBanner())
        _advertisementHandler.ShowBanner(AdPlacement::scene_load, AdPosition::Top);
    if (_loadingWindowOpenData.IsFakeLoading)
        FakeLoadScene();
    else
        LoadScene();
    _sessionDataHolder.Data().lastLoadingBack = this->ConcreteView.LastBackgroundPath();
}

template <class TView>
Task<> LoadingWindowBase<TView>::FakeLoadScene()
{
    ILoadingWindowView& view = this->ConcreteView;
    view.SetAsFake();
    view.EnableProgressBar(true);
    // Failure ends the wait too; otherwise a load that never becomes ready would keep the player
    // behind the cover.
    const auto isReady
        = [this] { return HasFailed() || (_levelLoader->IsLoaded() && _processController->IsProcessed()); };
    if (!isReady())
        co_await Until(isReady);
    view.EnableProgressBar(false);
    if (HasFailed())
        view.ShowFailure();
    else
        view.ShowTapPanel();
    this->Opening.Pause(_timeManager);
}

template <class TView>
Task<> LoadingWindowBase<TView>::LoadScene()
{
    ILoadingWindowView& view = this->ConcreteView;
    Physics::SetSimulated(false);
    std::shared_ptr<SceneLoad> load;
    // The result leaves the guarded call through a captured variable. If nothing was assigned it
    // is still null, and the window goes to the main menu as soon as CanLoad allows.
    Log::Guard([&] { load = _sceneController.LoadLevelToLoad(); });
    if (load == nullptr) // there is no such level
    {
        co_await Until([this] { return _sceneController.CanLoad(); });
        co_return _sceneController.LoadMainMenu();
    }
    view.SetProgressValue(0);
    if (!load->IsDone()) // a level that begins again is
    {
        // The bar follows the clock, not the load: at 60 frames a second it gains 0.005 a frame
        // and needs about 198 frames, or 3.3 seconds. A load that ends sooner waits for the bar;
        // one that takes longer leaves it nearly full.
        for (float progress = 0; progress < fullBar;)
        {
            progress += barSpeed * float(FrameLoop::Current().GetClock().step);
            view.SetProgressValue(progress);
            co_await NextFrame();
        }
        if (!load->IsDone())
            co_await Until([load] { return load->IsDone(); });
    }
    // The banks are awaited before Activate, so the level does not start ahead of its sounds.
    co_await _audioSystem.LoadBanks(Const::LevelAudioBanks(load->GetName()));
    load->Activate();
}

template <class TView>
void LoadingWindowBase<TView>::OnEvent(EventTag<LoadingWindowEvents::ICloseBtnClick>)
{
    // The order of the test matters: during a real load the exchange is not reached, so an early
    // tap does not use up the one that counts.
    if (!_loadingWindowOpenData.IsFakeLoading || std::exchange(_isOneTap, true))
        return;
    Physics::SetSimulated(true);
    // After a failure the level is not told that the popup closed and no interstitial is shown;
    // the tap leads straight to the menu.
    if (HasFailed())
        return _sceneController.LoadMainMenu();
    _levelLoader->HandleCloseLoadingPopup();
    _advertisementHandler.HideBanner();
    Continue();
}

template <class TView>
Task<> LoadingWindowBase<TView>::Continue()
{
    // Close comes last, so the window stays open while the advert is awaited.
    co_await _advertisementHandler.ShowInterstitialAsync(AdPlacement::new_scene);
    _windowHandlerWrapper.InitializeMultiTouchBlocked();
    this->Close();
}

template class LoadingWindowBase<LoadingWindowView>;
template class LoadingWindowBase<SpaceArcadeLoadingWindowView>;
