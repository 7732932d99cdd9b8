#include "game/menu/MainMenuBars.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(MainMenuTopBarView)
REGISTER_COMPONENT(MainMenuCenterBarView)

Task<> MainMenuTopBarView::Initialize()
{
    OnClick(_settingsBtn, [this] { Event1(MainMenuTopBarEvents::BtnType::Settings); });
    co_return;
}

void MainMenuTopBarView::UpdateBalance(int balance) { _balanceText->SetText(std::to_string(balance)); }

MainMenuTopBar::MainMenuTopBar(MainMenuTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder)
    : Extends(view, windowHandler)
    , _applesHolder(applesHolder)
{
}

void MainMenuTopBar::Open(const std::any&)
{
    Opening.Listen(_applesHolder.OnApplesChange, this, &MainMenuTopBar::ShowBalance);
    ShowBalance();
}

void MainMenuTopBar::OnEvent(EventTag<MainMenuTopBarEvents::IBtnClick>, MainMenuTopBarEvents::BtnType)
{
    if (WindowHandler.IsOpen(WindowType::SettingsPopup))
        WindowHandler.CloseWindow(WindowType::SettingsPopup);
    else if (!WindowHandler.IsOpenOrOpening(WindowType::SettingsPopup))
        WindowHandler.OpenWindow(WindowType::SettingsPopup);
}

Task<> MainMenuCenterBarView::Initialize()
{
    _playBtn->clicked.Add(this,
        [this]
        {
            const double now = FrameLoop::Current().GetClock().time;
            if (_publishTime.has_value() && now - *_publishTime < 1)
                return;
            _publishTime = now;
            PlayButtonSound();
            Event1();
        });
    co_return;
}

void MainMenuCenterBar::OnEvent(EventTag<MainMenuCenterBarEvents::IPlayBtnClick>)
{
    WindowHandler.OpenWindow(WindowType::Difficulty);
}
