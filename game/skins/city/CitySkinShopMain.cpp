/*
 * Passes button presses of the city skin shop on to the windows they lead to, and lets the
 * congratulation popup close. The views only raise events; the controller picks the window.
 */
#include "game/skins/city/CitySkinShopMain.h"
#include "game/ui/framework/WindowType.h"

using namespace CitySkinShopMainEvents;

REGISTER_COMPONENT(CitySkinShopMainView)
REGISTER_COMPONENT(CongratsPopupView)

Task<> CitySkinShopMainView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(bundleBtn, [this] { Event1(BtnType::Bundle); });
    OnClick(closeBtn, [this] { Event1(BtnType::Close); });
    for (const CityQuarterBtn& each : cityQuarterBtns)
        OnClick(each.btn, [this, quarter = each.quarterId] { Event2(quarter); });
}

void CitySkinShopMainController::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    if (button == BtnType::Close)
        return Close();
    WindowHandler.OpenWindow(WindowType::CitySkinBundleShop);
}

void CitySkinShopMainController::OnEvent(EventTag<IQuarterBtnClick>, QuarterId quarter)
{
    // The quarter travels as open data, so its type has to stay QuarterId for the receiving
    // window.
    WindowHandler.OpenWindow(WindowType::CitySkinQuarterEquip, quarter);
}

Task<> CongratsPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeBtn, [this] { Event1(); });
}
