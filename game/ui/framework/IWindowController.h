#pragma once

#include "game/core/events/Publisher.h"
#include "game/ui/framework/WindowConfig.h"
#include "game/ui/framework/WindowOpening.h"

#include <any>

struct IWindowView;
class WindowInfrastructure;

// The logic of one window. It stays with its view for good; both are shown and hidden many times.
struct IWindowController
{
    virtual ~IWindowController() = default;
    virtual WindowType Type() const = 0;
    virtual IWindowView& View() const = 0;
    virtual void Open(const std::any& openData) = 0; // each time it is shown
    virtual void Block() = 0; // a modal window lies above it now
    virtual void Unblock() = 0;
    virtual void Close() = 0; // hides the view, then raises Closed
    virtual void OnClose() = 0; // it has left the stack
    virtual void Dispose() = 0; // its scene ends

    Signal<IWindowController&> Closed;
};

// The picture of one window, and the buttons whose presses it publishes on a bus of its own.
struct IWindowView : virtual IPublisher<>
{
    virtual Canvas& GetCanvas() const = 0;
    virtual const WindowAttributes& Attributes() const = 0;
    virtual const WindowCanvasConfig& CanvasConfig() const = 0;
    virtual RectTransform& GetRectTransform() const = 0;
    virtual void Block() = 0;
    virtual void Unblock() = 0;
    virtual Task<> Initialize() = 0; // once, when it has its canvas
    // Asked of the template's view: makes an instance and its controller.
    virtual Task<IWindowController*> Install(Container& container) = 0;
    virtual void Join() = 0; // the instance is complete: its scene may find it and its controller
    virtual void Uninstall() = 0; // an instance that failed to become a window
    virtual void SetData(WindowInfrastructure& infrastructure, Canvas& canvas) = 0;
    virtual Task<> OnPop() = 0; // it is being shown
    virtual void OnPush() = 0; // it is hidden again

    WindowOpening Opening;
};

// The scene's source of windows.
struct IWindowControllerFactory
{
    virtual ~IWindowControllerFactory() = default;
    virtual Task<IWindowController*> CreateWindowController(WindowType type) = 0;
    virtual bool Contains(WindowType type) const = 0;
    virtual Task<WindowAttributes> GetAttributes(WindowType type) = 0; // empty for an unknown type
    virtual bool IsInitialized() const = 0;
    virtual std::string Describe(WindowType type) const = 0; // with its template: for the log

    Signal<> Ended; // its scene ends
};
