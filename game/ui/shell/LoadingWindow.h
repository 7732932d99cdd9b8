#pragma once

#include "game/core/flow/ILoader.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/ui/framework/Controller.h"

class Image;
class PlayerHealthFrameView;
class Slider;
class Text;
class WindowHandlerWrapper;

class LoadingWindow;
struct LoadingWindowOpenData
{
    bool IsFakeLoading = false; // covers a scene that is there until it is ready, instead of loading one
};
namespace LoadingWindowEvents
{
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class LoadingWindowView : public ViewUi<LoadingWindow, LoadingWindowEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void OnFrame() override; // any key is a tap, too
    void SetAsFake() { SetProgressValue(0.99f); }
    void EnableProgressBar(bool isEnabled);
    virtual void SetProgressValue(float value);
    void ShowTapPanel();
    void ShowFailure(); // the tap leads back to the menu
    const std::string& LastBackgroundPath() const { return _lastBackgroundPath; }

private:
    Ref<Text> tapText;
    Ref<Button> tapPanel;
    std::vector<std::string> _backgrounds;
    Ref<Image> backGround;
    Ref<SceneObject> progressBarHolder;
    Ref<Slider> _progressBar;
    std::string _lastBackgroundPath;
    BOOST_DESCRIBE_CLASS(LoadingWindowView, (ScenarioView), (), (),
        (tapText, tapPanel, _backgrounds, backGround, progressBarHolder, _progressBar))
};

// `SpaceArcadeLoadingWindow`, on the way into the arcade and out of it: a row of cells fills up.
class SpaceArcadeLoadingWindowView : public LoadingWindowView
{
public:
    void SetProgressValue(float value) override;

private:
    std::vector<Ref<PlayerHealthFrameView>> progressSegments;
    BOOST_DESCRIBE_CLASS(SpaceArcadeLoadingWindowView, (LoadingWindowView), (), (), (progressSegments))
};

// The windows that load: in the loading scene it loads the recorded level; in the level it stays until the scene is
// ready and the player taps.
class LoadingWindow : public Extends<Controller<LoadingWindowView>, LoadingWindowEvents::ICloseBtnClick>
{
public:
    LoadingWindow(LoadingWindowView& view, IWindowHandler& windowHandler, WindowHandlerWrapper& windowHandlerWrapper,
        SceneController& sceneController, TimeManager& timeManager, ILoader* levelLoader,
        ProcessController* processController, AudioEventSystem& audioSystem, SessionDataHolder& sessionDataHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<LoadingWindowEvents::ICloseBtnClick>) override;

private:
    bool HasFailed() const { return _processController->HasFailed() || _levelLoader->HasFailed(); }
    Task<> FakeLoadScene();
    Task<> LoadScene();

    WindowHandlerWrapper& _windowHandlerWrapper;
    SceneController& _sceneController;
    TimeManager& _timeManager;
    ILoader* _levelLoader;
    ProcessController* _processController;
    AudioEventSystem& _audioSystem;
    SessionDataHolder& _sessionDataHolder;
    LoadingWindowOpenData _loadingWindowOpenData;
    bool _isOneTap = false;
};
