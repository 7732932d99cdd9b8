#pragma once

#include "game/devtools/cheats/TabView.h"

class WheelOfFortuneModel;

// Where the wheel of fortune stops from now on, until it stops at further spins.
class CheatWheelTabView : public TabView
{
public:
    void OnWake() override;
    void OnEnable() override { ShowSectors(); }

private:
    Task<> ShowSectors();
    void Apply();

    Ref<Dropdown> _winSectorsDropdown;
    Ref<Button> _applyButton;
    Service<WheelOfFortuneModel> _wheelOfFortuneModel{this};
    BOOST_DESCRIBE_CLASS(CheatWheelTabView, (TabView), (), (), (_winSectorsDropdown, _applyButton))
};
