#pragma once

#include "game/data/records/ApplesHolder.h"
#include "game/ui/framework/Controller.h"

class Text;

class MainMenuTopBar;
namespace MainMenuTopBarEvents
{
    enum class BtnType
    {
        Shop = 0,
        Settings = 1,
        RateUs = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class MainMenuTopBarView : public ViewUi<MainMenuTopBar, MainMenuTopBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    void UpdateBalance(int balance);

private:
    Ref<Text> _balanceText;
    Ref<Button> _settingsBtn;
    BOOST_DESCRIBE_CLASS(MainMenuTopBarView, (ScenarioView), (), (), (_balanceText, _settingsBtn))
};

// The apples and the settings.
class MainMenuTopBar : public Extends<Controller<MainMenuTopBarView>, MainMenuTopBarEvents::IBtnClick>
{
public:
    MainMenuTopBar(MainMenuTopBarView& view, IWindowHandler& windowHandler, IApplesHolder& applesHolder);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<MainMenuTopBarEvents::IBtnClick>, MainMenuTopBarEvents::BtnType button) override;

private:
    void ShowBalance() { ConcreteView.UpdateBalance(_applesHolder.GetGoldenApplesCount()); }
    IApplesHolder& _applesHolder;
};

class MainMenuCenterBar;
namespace MainMenuCenterBarEvents
{
    struct IPlayBtnClick : IEvent<IPlayBtnClick>
    {
    };
}

class MainMenuCenterBarView : public ViewUi<MainMenuCenterBar, MainMenuCenterBarEvents::IPlayBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _playBtn;
    std::optional<double> _publishTime; // of the last accepted press: at most one a second
    BOOST_DESCRIBE_CLASS(MainMenuCenterBarView, (ScenarioView), (), (), (_playBtn))
};

// The way into the game.
class MainMenuCenterBar : public Extends<Controller<MainMenuCenterBarView>, MainMenuCenterBarEvents::IPlayBtnClick>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<MainMenuCenterBarEvents::IPlayBtnClick>) override;
};
