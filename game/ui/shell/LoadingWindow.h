#pragma once

#include "game/core/flow/ILoader.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/ui/framework/Controller.h"

class Image;
class Slider;
class Text;
class WindowHandlerWrapper;
struct IAdvertisementHandler;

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

// What a loading window needs of its looks. None of them may be modal: the back key would close it while the level's
// physics still rests.
struct ILoadingWindowView
{
    virtual ~ILoadingWindowView() = default;
    virtual void EnableProgressBar(bool) {}
    virtual void SetAsFake() = 0;
    virtual void ShowTapPanel() = 0;
    virtual void ShowFailure() = 0; // the tap leads back to the menu
    virtual void SetProgressValue(float value) = 0;
    virtual std::string LastBackgroundPath() const { return {}; }
};

template <class TController>
class LoadingWindowViewBase : public ViewUi<TController, LoadingWindowEvents::ICloseBtnClick>, public ILoadingWindowView
{
public:
    Task<> Initialize() override;
    void OnFrame() override; // any key is a tap, too
    void ShowTapPanel() override { ShowTap("LOADING_CONTINUE"); }
    void ShowFailure() override { ShowTap("LOADING_FAILED"); }

protected:
    void ShowTap(const std::string& term);
    Ref<Text> tapText;
    Ref<Button> tapPanel;
    BOOST_DESCRIBE_CLASS(LoadingWindowViewBase, (ScenarioView), (), (tapText, tapPanel), ())
};

class LoadingWindow;
class LoadingWindowView : public LoadingWindowViewBase<LoadingWindow>
{
public:
    Task<> Initialize() override;
    void SetAsFake() override { SetProgressValue(0.99f); }
    void EnableProgressBar(bool isEnabled) override;
    void SetProgressValue(float value) override;
    std::string LastBackgroundPath() const override { return _lastBackgroundPath; }

private:
    std::vector<std::string> _backgrounds;
    Ref<Image> backGround;
    Ref<SceneObject> progressBarHolder;
    Ref<Slider> _progressBar;
    std::string _lastBackgroundPath;
    BOOST_DESCRIBE_CLASS(LoadingWindowView, (LoadingWindowViewBase<LoadingWindow>), (), (),
        (_backgrounds, backGround, progressBarHolder, _progressBar))
};

class SpaceArcadeLoadingWindow;
class SpaceArcadeLoadingWindowView : public LoadingWindowViewBase<SpaceArcadeLoadingWindow>
{
public:
    void SetAsFake() override;
    void SetProgressValue(float value) override;

private:
    std::vector<Ref<Image>> progressSegments; // lit one after another
    Color _activeColor, _disabledColor;
    int _lastSegmentCount = -1;
    BOOST_DESCRIBE_CLASS(SpaceArcadeLoadingWindowView, (LoadingWindowViewBase<SpaceArcadeLoadingWindow>), (), (),
        (progressSegments, _activeColor, _disabledColor))
};

// In the loading scene it loads the recorded level; in the level it stays until the scene is ready and the player taps.
template <class TView>
class LoadingWindowBase : public Extends<Controller<TView>, LoadingWindowEvents::ICloseBtnClick>
{
public:
    LoadingWindowBase(TView& view, IWindowHandler& windowHandler, WindowHandlerWrapper& windowHandlerWrapper,
        IAdvertisementHandler& advertisementHandler, SceneController& sceneController, TimeManager& timeManager,
        ILoader* levelLoader, ProcessController* processController, AudioEventSystem& audioSystem,
        SessionDataHolder& sessionDataHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<LoadingWindowEvents::ICloseBtnClick>) override;

private:
    bool HasFailed() const { return _processController->HasFailed() || _levelLoader->HasFailed(); }
    Task<> FakeLoadScene();
    Task<> LoadScene();
    Task<> Continue();

    WindowHandlerWrapper& _windowHandlerWrapper;
    IAdvertisementHandler& _advertisementHandler;
    SceneController& _sceneController;
    TimeManager& _timeManager;
    ILoader* _levelLoader;
    ProcessController* _processController;
    AudioEventSystem& _audioSystem;
    SessionDataHolder& _sessionDataHolder;
    LoadingWindowOpenData _loadingWindowOpenData;
    bool _isOneTap = false;
};

class LoadingWindow : public Extends<LoadingWindowBase<LoadingWindowView>>
{
public:
    using Extends::Extends;
};
class SpaceArcadeLoadingWindow : public Extends<LoadingWindowBase<SpaceArcadeLoadingWindowView>>
{
public:
    using Extends::Extends;
};
