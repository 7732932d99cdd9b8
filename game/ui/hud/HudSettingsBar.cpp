#include "game/ui/hud/HudSettingsBar.h"

#include "engine/ui/Controls.h"

REGISTER_COMPONENT(HudSettingsBarView)

Task<> HudSettingsBarView::Initialize()
{
    OnClick(settingsBtn, [this] { Event1(); });
    co_return;
}

void HudSettingsBar::OnEvent(EventTag<HudSettingsBarEvents::IBtnClick>)
{
    if (!WindowHandler.IsOpenOrOpening(WindowType::SettingsPopup))
        WindowHandler.OpenWindow(WindowType::SettingsPopup);
}
