#pragma once

#include "game/core/flow/SceneController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowRequest.h"

class WindowHandler;

// The one handler of the whole run: it speaks for the current scene's, and keeps requests that come between two scenes
// for the next one.
class WindowHandlerGlobal : public Implements<IWindowHandler>
{
public:
    explicit WindowHandlerGlobal(ISceneController& sceneController);
    void Add(WindowHandler& sceneHandler); // a new scene's
    void Forget(const WindowHandler& sceneHandler); // its scene has ended

    bool IsOpen(WindowType type) const override;
    bool IsOpenOrOpening(WindowType type) const override;
    void OpenWindow(WindowType type, std::any openData = {}) override;
    Task<> OpenWindowAsync(WindowType type, std::any openData = {}) override;
    Task<bool> OpenWindowAndWait(WindowType type, std::any openData = {}) override;
    void CloseWindow(WindowType type) override;
    IWindowController* GetTopWindow() const override;
    Signal<WindowType>& OpenWindowEvent() override { return _openWindowEvent; }
    Signal<WindowType>& CloseWindowEvent() override { return _closeWindowEvent; }

private:
    void HandleLoadScene();
    Task<> Request(WindowRequestPointer request);
    Task<> Replay();
    void HandleOpened(WindowType type);
    void HandleClosed(WindowType type);

    Ref<WindowHandler> _current;
    std::deque<WindowRequestPointer> _windowQueue;
    std::vector<std::weak_ptr<WindowRequest>> _underway;
    bool _isReplaying = false;
    Signal<WindowType> _openWindowEvent, _closeWindowEvent;
};
