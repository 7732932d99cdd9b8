#pragma once

#include "game/devtools/cheats/TabView.h"

class CheatPanelView;

// How the panel itself looks.
class CheatSettingsTabView : public TabView
{
public:
    void OnWake() override;

private:
    void OnChangeAlpha(float value);
    void SetOpenButtonCorner(int index);

    Ref<Slider> _sliderAlpha;
    Ref<Text> _sliderLabel;
    Ref<Dropdown> _openButtonCorner;
    Ref<CheatPanelView> _cheatPanelView; // that this page lies in
    BOOST_DESCRIBE_CLASS(CheatSettingsTabView, (TabView), (), (), (_sliderAlpha, _sliderLabel, _openButtonCorner))
};
