#pragma once

#include "game/core/pause/BaseLockerQueue.h"
#include "game/ui/framework/IWindowHandler.h"

class HudLoaderBase;
class WindowBuilder;
struct IInternetStatus;
struct IStoreProvider;

enum class WindowVerdict
{
    Open,
    Refused, // for good; another window may have come instead
    Deferred // it opens later, by itself
};

// Asked, one after another, before a window opens.
struct IOpenWindowValidator
{
    virtual ~IOpenWindowValidator() = default;
    virtual Task<WindowVerdict> Validate(WindowType type, std::any openData) = 0;
    virtual bool IsDeferred(WindowType) const { return false; } // by this one
};

// Requests that wait, with what their windows open with. One counts as deferred until its opening has begun, so that it
// isn't taken for a new request then, which two fingers on the screen would stop.
class DeferredWindows
{
public:
    void Add(WindowType type, std::any openData) { _windows.emplace_back(type, std::move(openData)); }
    std::size_t Count() const { return _windows.size(); }
    bool Contains(WindowType type) const;
    void OpenAll(IWindowHandler& windowHandler);

private:
    std::vector<std::pair<WindowType, std::any>> _windows;
    std::vector<WindowType> _opening;
};

// Windows that need the internet.
class InternetDependableWindowValidator : public Implements<IOpenWindowValidator>
{
public:
    InternetDependableWindowValidator(
        IWindowHandler& windowHandler, IInternetStatus& internetStatus, WindowBuilder& windowBuilder);
    Task<WindowVerdict> Validate(WindowType type, std::any openData) override;

private:
    IWindowHandler& _windowHandler;
    IInternetStatus& _internetStatus;
    WindowBuilder& _windowBuilder;
};

// Windows of the shop, until it can sell.
class ShopReadyWindowValidator : public Implements<IOpenWindowValidator>
{
public:
    ShopReadyWindowValidator(IWindowHandler& windowHandler, IStoreProvider* storeProvider);
    Task<WindowVerdict> Validate(WindowType type, std::any openData) override;

private:
    IWindowHandler& _windowHandler;
    IStoreProvider* _storeProvider;
};

// Prompts wait while a tutorial, a cinematic or a mini-game holds the screen.
class PromptMessageWindowValidator : public Extends<BaseLockerQueue, IOpenWindowValidator>
{
public:
    PromptMessageWindowValidator(IWindowHandler& windowHandler, WindowBuilder& windowBuilder);
    Task<WindowVerdict> Validate(WindowType type, std::any openData) override;
    bool IsDeferred(WindowType type) const override { return _windowsToShow.Contains(type); }
    void Block(Object* locker) { Lock(locker); }
    void Unblock(Object* locker) { Unlock(locker); }
    void QueueCompleted() override;

private:
    IWindowHandler& _windowHandler;
    WindowBuilder& _windowBuilder;
    DeferredWindows _windowsToShow;
};

// Modal windows wait until the level's HUD is complete, but for what failed to open.
class HudDependentWindowValidator : public Implements<IOpenWindowValidator>
{
public:
    HudDependentWindowValidator(IWindowHandler& windowHandler, WindowBuilder& windowBuilder, HudLoaderBase* hudLoader);
    Task<WindowVerdict> Validate(WindowType type, std::any openData) override;
    bool IsDeferred(WindowType type) const override { return _windowsToShow.Contains(type); }
    void SetValidation(bool state) { _isValidate = state; } // a mini-game may do without the HUD

private:
    bool IsHudOpen() const;
    void OnWindowOpen(WindowType type);

    IWindowHandler& _windowHandler;
    WindowBuilder& _windowBuilder;
    HudLoaderBase* _hudLoader;
    DeferredWindows _windowsToShow;
    bool _isValidate = true;
};
