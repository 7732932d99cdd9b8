/*
 * Opens the settings popup from the HUD and keeps its button reachable while the player is frozen
 * behind the screen blocker. Player state changes and window openings both lead to
 * OnPlayerStateChanged, which raises the view's canvas above the top window or puts it back.
 */
#include "game/ui/hud/HudSettingsBar.h"

#include "engine/ui/Controls.h"
#include "game/player/PlayerStateHolder.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(HudSettingsBarView)

Task<> HudSettingsBarView::Initialize()
{
    OnClick(settingsBtn, [this] { Event1(); });
    co_return;
}

HudSettingsBar::HudSettingsBar(HudSettingsBarView& view, ::IWindowHandler& windowHandler, HudHandler& hudHandler,
    AnalyticProvider& analyticProvider, PlayerStateHolder& playerStateHolder)
    : Extends(view, windowHandler)
    , _hudHandler(hudHandler)
    , _analyticProvider(analyticProvider)
    , _playerStateHolder(playerStateHolder)
{
}

void HudSettingsBar::Open(const std::any&)
{
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    Opening.Listen(_hudHandler.OnHudActiveSet, this, &HudSettingsBar::OnHudActiveSet);
    Opening.Listen(_playerStateHolder.OnStateChange, this, &HudSettingsBar::OnPlayerStateChanged);
    Opening.Listen(WindowHandler.OpenWindowEvent(), this, &HudSettingsBar::OnWindowOpened);
    // Restores the canvas when the opening ends, so that the next one starts from its normal
    // order.
    Opening.AtEnd([this] { ResetOrdering(); });
}

void HudSettingsBar::OnEvent(EventTag<HudSettingsBarEvents::IBtnClick>)
{
    _analyticProvider.GetEvent<IHudIconDesignAe>().Publish(IconId::Settings, SubEventId::GameWindow);
    // The press is published first, so it is counted even when the popup is already open or on its
    // way and no second one is requested.
    if (!WindowHandler.IsOpenOrOpening(WindowType::SettingsPopup))
        WindowHandler.OpenWindow(WindowType::SettingsPopup);
}

void HudSettingsBar::OnWindowOpened(WindowType type)
{
    if (type == WindowType::ScreenBlocker) // it may have been on its way when the player froze
        OnPlayerStateChanged();
}

void HudSettingsBar::OnPlayerStateChanged()
{
    // Both conditions must hold for the raised order; losing either one brings the normal order
    // back. The flag tested below stops a second raise, which would save the raised order as the
    // normal one.
    if (!_playerStateHolder.HasState(PlayerState::IsFrozen) || !WindowHandler.IsOpen(WindowType::ScreenBlocker))
        ResetOrdering();
    else if (!_isTopOfAllPopups)
        OrderingOnTopOfAllWindows();
}

void HudSettingsBar::OrderingOnTopOfAllWindows()
{
    Canvas& canvas = ConcreteView.GetCanvas();
    // Saved before it is overwritten. With an own order of 5 and a top window at 20, 5 is kept and
    // the canvas moves to 21.
    _cacheSortingOrder = canvas.GetSortingOrder();
    canvas.SetSortingOrder(WindowHandler.GetTopWindow()->View().GetCanvas().GetSortingOrder() + 1);
    _isTopOfAllPopups = true;
}

void HudSettingsBar::ResetOrdering()
{
    // Clearing the flag while testing it makes repeated calls harmless: only the first after a
    // raise writes the saved order.
    if (std::exchange(_isTopOfAllPopups, false))
        ConcreteView.GetCanvas().SetSortingOrder(_cacheSortingOrder);
}
