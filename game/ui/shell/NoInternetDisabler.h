#pragma once

#include "engine/base/Math.h"
#include "engine/base/Signal.h"
#include "engine/frame/Frame.h"

class Button;
class CanvasGroup;
class NoInternetNotifierController;
class SceneObject;
class ViewPool;
class WindowOpening;
struct IInternetStatus;

// Makes a control follow the internet: offline it stops at once and shows the notifier; when that is full, it goes.
// Whoever had it made owns it; the factory's CreateFor lets it go with a window.
class NoInternetDisabler : public Object
{
public:
    NoInternetDisabler(SceneObject& root, ViewPool& viewPool, IInternetStatus& internetStatus);
    ~NoInternetDisabler() override;
    void Begin(NoInternetNotifierController& notifier, float scale); // by the factory
    void ReactOnInternetStatusChange(bool hasInternet);
    NoInternetNotifierController* NoInternetNotifier() const { return _notifier.Get(); } // may be on its way
    virtual SceneObject& Host() const; // of the notifier

protected:
    virtual Vector2 NotifierPlace() const { return {}; } // from the middle of its host
    virtual void OnInternetEnabled(bool immediately) = 0;
    virtual void OnInternetDisabled(bool immediately) = 0;
    void Fade(float alpha, bool immediately, std::function<void()> then = {});

    Ref<SceneObject> _root;
    Ref<CanvasGroup> _disableCanvasGroup;
    Ref<NoInternetNotifierController> _notifier;

private:
    ViewPool& _viewPool;
    IInternetStatus& _internetStatus;
};

class NoInternetDisablerUI : public NoInternetDisabler
{
public:
    NoInternetDisablerUI(SceneObject& root, Button& actionButton, bool manageButtonState, ViewPool& viewPool,
        IInternetStatus& internetStatus);

protected:
    Vector2 NotifierPlace() const override; // on a wide button over its icon, beside its text
    void OnInternetEnabled(bool immediately) override;
    void OnInternetDisabled(bool immediately) override;

private:
    void SetInteractable(bool isInteractable);

    static constexpr float DisabledAlpha = 0.5f, EnabledAlpha = 1;
    Ref<Button> _actionButton;
    bool _manageButtonState;
};

// Its root is a cover that lies above the map.
class NoInternetDisablerMap : public NoInternetDisabler
{
public:
    using NoInternetDisabler::NoInternetDisabler;
    SceneObject& Host() const override; // beside the cover, which is unseen while the notifier fills
    Signal<bool> OnMinimapHideChange; // whether to show the map

protected:
    void OnInternetEnabled(bool immediately) override;
    void OnInternetDisabled(bool immediately) override;
};

class NoInternetDisablerFactory : public Object
{
public:
    NoInternetDisablerFactory(ViewPool& viewPool, IInternetStatus& internetStatus)
        : _viewPool(viewPool)
        , _internetStatus(internetStatus)
    {
    }
    // The notifier comes a moment later. Without `manageButtonState` the button keeps its own flag.
    std::unique_ptr<NoInternetDisablerUI> Create(
        SceneObject& root, Button& actionButton, float scale, bool manageButtonState);
    std::unique_ptr<NoInternetDisablerMap> Create(SceneObject& root, float scale);
    // For a window's button, as long as the window is open.
    void CreateFor(
        WindowOpening& opening, SceneObject& root, Button& actionButton, float scale, bool manageButtonState = true);

private:
    Task<> Place(Ref<NoInternetDisabler> disabler, float scale);

    ViewPool& _viewPool;
    IInternetStatus& _internetStatus;
};
