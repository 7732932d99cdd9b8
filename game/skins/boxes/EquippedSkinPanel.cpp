/*
 * Runs a small notice window. Both of its buttons raise the same event, so the controller can't
 * tell them apart: it closes the window and reports an Ok click either way. Opening it only
 * reports the window to analytics.
 */
#include "game/skins/boxes/EquippedSkinPanel.h"

#include "game/ui/framework/WindowEvents.h"

REGISTER_COMPONENT(EquippedSkinPanelView)

Task<> EquippedSkinPanelView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(); });
    OnClick(okBtn, [this] { Event1(); });
}

EquippedSkinPanel::EquippedSkinPanel(
    EquippedSkinPanelView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void EquippedSkinPanel::Open(const std::any&) { _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type()); }

void EquippedSkinPanel::OnEvent(EventTag<EquippedSkinPanelEvents::ICloseBtnClick>)
{
    Close();
    TellButton(_analyticProvider, Type(), ButtonId::Ok);
}
