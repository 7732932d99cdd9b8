#pragma once

#include "game/ui/framework/Controller.h"

class HudSettingsBar;
namespace HudSettingsBarEvents
{
    struct IBtnClick : IEvent<IBtnClick>
    {
    };
}

class HudSettingsBarView : public ViewUi<HudSettingsBar, HudSettingsBarEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> settingsBtn;
    BOOST_DESCRIBE_CLASS(HudSettingsBarView, (ScenarioView), (), (), (settingsBtn))
};

// The way to the settings during a level.
class HudSettingsBar : public Extends<Controller<HudSettingsBarView>, HudSettingsBarEvents::IBtnClick>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<HudSettingsBarEvents::IBtnClick>) override;
};
