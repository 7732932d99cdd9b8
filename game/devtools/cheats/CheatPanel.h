#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "game/ui/framework/AndroidBackButtonHandler.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/WindowType.h"

class CheatPanel;
class SceneController;
class TabController;
struct ILoader;

namespace CheatPanelEvents
{
    enum class BtnType
    {
        Close = 0,
        Open = 1
    };
    struct IPanelBtnClick : IEvent<IPanelBtnClick, BtnType>
    {
    };
}

// A button in a corner, and the panel that it opens: that one lies over the whole screen, so that its keys and clicks
// reach nobody behind it.
class CheatPanelView : public ViewUi<CheatPanel, CheatPanelEvents::IPanelBtnClick>
{
public:
    Task<> Initialize() override;
    void ShowWindow() { cheatWindow->SetActive(true); }
    void HideWindow() { cheatWindow->SetActive(false); }
    bool IsShown() const { return cheatWindow->IsActive(); }
    RectTransform& TabButtonsRoot() const { return *_tabButtonsRoot; }
    RectTransform& TabsRoot() const { return *_tabsRoot; }
    ::CanvasGroup& CanvasGroup() const { return *_canvasGroup; }
    RectTransform& OpenButtonRect() const { return *_openButtonRect; }

private:
    void OnButtonClick(CheatPanelEvents::BtnType kind);

    Ref<SceneObject> cheatWindow;
    Ref<Button> closeBtn, openBtn;
    Ref<RectTransform> _tabButtonsRoot, _tabsRoot;
    Ref<::CanvasGroup> _canvasGroup;
    Ref<RectTransform> _openButtonRect;
    BOOST_DESCRIBE_CLASS(CheatPanelView, (ScenarioView), (), (),
        (cheatWindow, closeBtn, openBtn, _tabButtonsRoot, _tabsRoot, _canvasGroup, _openButtonRect))
};

// The developers' panel. It stays open as long as its scene; only its body is shown and hidden.
class CheatPanel : public Extends<Controller<CheatPanelView>, CheatPanelEvents::IPanelBtnClick>
{
public:
    CheatPanel(CheatPanelView& view, IWindowHandler& windowHandler, TabController& tabController, ILoader* loader,
        SceneController& sceneController);
    void Open(const std::any& openData) override;
    void OnClose() override { ConcreteView.HideWindow(); }
    void OnEvent(EventTag<CheatPanelEvents::IPanelBtnClick>, CheatPanelEvents::BtnType value) override;

private:
    Task<> CreateTabs();

    TabController& _tabController;
    ILoader* _loader;
    SceneController& _sceneController;
    bool _hasTabs = false; // opened again, it shows those that are there
};

// Opens the panel in its scene. While its body is shown, the back key hides that.
class CheatPanelActivator : public Implements<IInitializable, IBackKeyTaker>
{
public:
    explicit CheatPanelActivator(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    void Initialize() override { _windowHandler.OpenWindow(WindowType::CheatPanel); }
    bool TakeBackKey() override;

private:
    IWindowHandler& _windowHandler;
};
