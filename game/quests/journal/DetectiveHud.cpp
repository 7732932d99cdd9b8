/*
 * Ties the journal's icon to the windows around it. A click goes from the view to the controller,
 * which opens the journal; the window handler's open and close events come back and set the red
 * dot, the pulse and the sorting order. The listeners hang on Opening, next to those for the HUD
 * state and the opacity.
 */
#include "game/quests/journal/DetectiveHud.h"

#include "engine/input/Input.h"
#include "game/data/records/SettingsHolder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(DetectiveHudVariantView)
REGISTER_COMPONENT(DetectiveHudView)

namespace
{
    constexpr Vector3 restScale{0.7f, 0.7f, 0.7f}, pulseScale{0.9f, 0.9f, 0.9f};
}

void DetectiveHudVariantView::EnableAnimation(bool isEnabled)
{
    Transform& icon = button->GetTransform();
    // The old pulse ends and the scale returns to 0.7 first, so repeated calls don't stack tweens
    // and a pulse stopped halfway leaves no odd size.
    _pulse.Kill();
    icon.SetLocalScale(restScale);
    if (isEnabled)
        _pulse = Tween::Scale(icon, pulseScale, 0.4f).SetLoops(-1, LoopType::Yoyo).SetClock(TweenClock::Real);
}

Task<> DetectiveHudView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_currentView->Button(),
        [this]
        {
            _currentView->EnableAnimation(false);
            Event1();
        });
}

DetectiveHud::DetectiveHud(
    DetectiveHudView& view, ::IWindowHandler& windowHandler, HudHandler* hudHandler, SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _hudHandler(hudHandler)
    , _settingsHolder(settingsHolder)
{
}

void DetectiveHud::Open(const std::any&)
{
    if (_hudHandler != nullptr)
    {
        // The signal tells only of later changes, so the present state is read once by hand.
        // Without a HUD handler the icon's active state is left alone.
        SetActiveState(_hudHandler->IsHudActive());
        Opening.Listen(_hudHandler->OnHudActiveSet, this, &DetectiveHud::SetActiveState);
    }
    SetOpacity(_settingsHolder.ControlsUIOpacityClamped());
    Opening.Listen(_settingsHolder.OnControlsOpacityChanged, this, &DetectiveHud::SetOpacity);
    Opening.Listen(WindowHandler.OpenWindowEvent(), this, &DetectiveHud::OnOpenWindow);
    Opening.Listen(WindowHandler.CloseWindowEvent(), this, &DetectiveHud::OnCloseWindow);
}

void DetectiveHud::OnEvent(EventTag<DetectiveHudEvents::IIconClick>)
{
    // A click made while a second finger is down is dropped.
    if (Input::GetTouchCount() > 1)
        return;
    ConcreteView.Icon().SetNotifier(false);
    if (WindowHandler.IsOpen(WindowType::DetectiveTutorialWindow))
        WindowHandler.CloseWindow(WindowType::DetectiveTutorialWindow);
    // Counting a window that is still opening keeps a quick second click from opening the journal
    // twice.
    if (!WindowHandler.IsOpenOrOpening(WindowType::DetectiveWindow))
        WindowHandler.OpenWindow(WindowType::DetectiveWindow);
}

void DetectiveHud::OnOpenWindow(WindowType type)
{
    if (type == WindowType::DetectiveWindow)
        ConcreteView.Icon().SetNotifier(false);
    if (type != WindowType::DetectiveTutorialWindow)
        return;
    ConcreteView.GetCanvas().SetSortingOrder(orderAboveTutorial);
    ConcreteView.Icon().EnableAnimation(true);
}

void DetectiveHud::OnCloseWindow(WindowType type)
{
    if (type != WindowType::DetectiveTutorialWindow)
        return;
    // Undoes the 100 set while the tutorial was open.
    ConcreteView.GetCanvas().SetSortingOrder(ConcreteView.CanvasConfig().OrderRange);
    ConcreteView.Icon().EnableAnimation(false);
}
