/*
 * Ties a control or a map cover to the connection and lends it a notifier from the view pool. The
 * factory creates the disabler, then Place awaits the notifier and calls Begin, which stores it,
 * subscribes to changes and applies the current state without a fade. Later changes arrive in
 * ReactOnInternetStatusChange and go to the subclass: one dims and blocks a control, the other
 * shows or hides a cover. Until Begin has run, changes in the connection have no effect.
 */
#include "game/ui/shell/NoInternetDisabler.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowOpening.h"
#include "game/ui/shell/NoInternetNotifierController.h"

NoInternetDisabler::NoInternetDisabler(SceneObject& root, ViewPool& viewPool, IInternetStatus& internetStatus)
    : _root(root)
    , _viewPool(viewPool)
    , _internetStatus(internetStatus)
{
    auto* group = root.Find<CanvasGroup>();
    _disableCanvasGroup = group == nullptr ? root.Add<CanvasGroup>() : *group;
}

NoInternetDisabler::~NoInternetDisabler()
{
    // The notifier goes back to the pool it was taken from. There is none if the disabler goes
    // before Place has finished.
    if (_notifier)
        _viewPool.Push(*_notifier);
}

SceneObject& NoInternetDisabler::Host() const { return *_root; }

void NoInternetDisabler::Begin(NoInternetNotifierController& notifier, float scale)
{
    // Stored before anything else, because both state handlers and Fade use it.
    _notifier = notifier;
    notifier.GetTransform().SetLocalScale({scale, scale, 1});
    RectTransform::Of(notifier.GetObject())->SetAnchoredPosition(NotifierPlace());
    _internetStatus.OnInternetStatusChange.Add(this, &NoInternetDisabler::ReactOnInternetStatusChange);
    // The signal comes only on a change, so without this the control would keep its old look until
    // the next one.
    _internetStatus.HasInternet() ? OnInternetEnabled(true) : OnInternetDisabled(true);
}

void NoInternetDisabler::ReactOnInternetStatusChange(bool hasInternet)
{
    if (_root && _notifier)
        hasInternet ? OnInternetEnabled(false) : OnInternetDisabled(false);
}

void NoInternetDisabler::Fade(float alpha, bool immediately, std::function<void()> then)
{
    Tween::Kill(*this);
    // An immediate change drops `then`, so the caller has to do the follow-up itself, as
    // NoInternetDisablerMap::OnInternetEnabled does.
    if (immediately)
        return _disableCanvasGroup->SetAlpha(alpha);
    const Ref<CanvasGroup> group = _disableCanvasGroup;
    const auto set = [group](float value)
    {
        if (group)
            group->SetAlpha(value);
    };
    Tween::To(
        *this, [group] { return group ? group->GetAlpha() : 0; }, set, alpha, _notifier->FadeTime())
        .SetClock(TweenClock::Real)
        .OnComplete(std::move(then));
}

NoInternetDisablerUI::NoInternetDisablerUI(SceneObject& root, Button& actionButton, bool manageButtonState,
    ViewPool& viewPool, IInternetStatus& internetStatus)
    : NoInternetDisabler(root, viewPool, internetStatus)
    , _actionButton(actionButton)
    , _manageButtonState(manageButtonState)
{
}

Vector2 NoInternetDisablerUI::NotifierPlace() const
{
    const Vector2 size = RectTransform::Of(*_root)->GetSize();
    // On a button of 200 by 60 this gives x = (60 - 200) / 2 = -70, the middle of a 60 by 60
    // square at the left edge. At 100 by 60 the width is not over twice the height, and the
    // notifier stays in the centre.
    return size.x > 2 * size.y ? Vector2{(size.y - size.x) / 2, 0} : Vector2();
}

void NoInternetDisablerUI::SetInteractable(bool isInteractable)
{
    // Without _manageButtonState the button's own flag is left to its owner, and only the group is
    // switched.
    if (_manageButtonState && _actionButton)
        _actionButton->SetInteractable(isInteractable);
    _disableCanvasGroup->SetInteractable(isInteractable);
}

void NoInternetDisablerUI::OnInternetEnabled(bool immediately)
{
    // The progress is stopped before fading back, since its end is what dims the control.
    _notifier->StopNoInternetProgress();
    Fade(EnabledAlpha, immediately);
    SetInteractable(true);
}

void NoInternetDisablerUI::OnInternetDisabled(bool immediately)
{
    SetInteractable(false);
    if (immediately)
    {
        Fade(DisabledAlpha, true);
        return _notifier->ShowNotifierImmediately();
    }
    const Ref<NoInternetDisablerUI> self = *this;
    _notifier->StartNoInternetProgress(
        [self]
        {
            if (self)
                self->Fade(DisabledAlpha, false);
        });
}

SceneObject& NoInternetDisablerMap::Host() const { return *_root->GetParent(); }

void NoInternetDisablerMap::OnInternetEnabled(bool immediately)
{
    // The immediate paths, here and in OnInternetDisabled, return without raising
    // OnMinimapHideChange, so a listener learns of later changes but not of the state at the
    // start.
    if (immediately)
    {
        Fade(0, true);
        return _root->SetActive(false);
    }
    _notifier->StopNoInternetProgress();
    // Raised before the fade, so the map is already there while the cover clears; the cover itself
    // is switched off only when the fade ends.
    OnMinimapHideChange.Raise(true);
    Fade(0, false,
        [this]
        {
            if (_root)
                _root->SetActive(false);
        });
}

void NoInternetDisablerMap::OnInternetDisabled(bool immediately)
{
    _root->SetActive(true);
    // Alpha 0 keeps the cover unseen while the notifier fills. Going through Fade also kills a
    // fade-out still running, whose end would switch the root off again.
    Fade(immediately ? 1 : 0, true);
    if (immediately)
        return _notifier->ShowNotifierImmediately();
    const Ref<NoInternetDisablerMap> self = *this;
    _notifier->StartNoInternetProgress(
        [self]
        {
            if (!self)
                return;
            self->Fade(1, false);
            self->OnMinimapHideChange.Raise(false);
        });
}

std::unique_ptr<NoInternetDisablerUI> NoInternetDisablerFactory::Create(
    SceneObject& root, Button& actionButton, float scale, bool manageButtonState)
{
    auto disabler
        = std::make_unique<NoInternetDisablerUI>(root, actionButton, manageButtonState, _viewPool, _internetStatus);
    Place(*disabler, scale);
    return disabler;
}

std::unique_ptr<NoInternetDisablerMap> NoInternetDisablerFactory::Create(SceneObject& root, float scale)
{
    auto disabler = std::make_unique<NoInternetDisablerMap>(root, _viewPool, _internetStatus);
    Place(*disabler, scale);
    return disabler;
}

void NoInternetDisablerFactory::CreateFor(
    WindowOpening& opening, SceneObject& root, Button& actionButton, float scale, bool manageButtonState)
{
    // A shared_ptr lets the lambda be copied, which a captured unique_ptr would not. The reset
    // destroys the disabler when the opening ends, even if the lambda itself is kept longer.
    std::shared_ptr<NoInternetDisabler> disabler = Create(root, actionButton, scale, manageButtonState);
    opening.AtEnd([disabler]() mutable { disabler.reset(); });
}

// The disabler comes as a Ref, because its owner may let it go during the wait; it is tested
// before Begin is called on it.
Task<> NoInternetDisablerFactory::Place(Ref<NoInternetDisabler> disabler, float scale)
{
    auto* notifier = co_await _viewPool.PopAsync<NoInternetNotifierController>("NoInternetNotifier", &disabler->Host());
    if (disabler)
        disabler->Begin(*notifier, scale);
    else if (notifier != nullptr) // its control went first
        _viewPool.Push(*notifier);
}
