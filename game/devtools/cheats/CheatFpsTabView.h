#pragma once

#include "game/devtools/cheats/TabView.h"

class FPSDisplay;
class FrameTimingDisplay;

// Switches the run's two displays and places them. A new page finds them as the last one has left them.
class CheatFpsTabView : public TabView
{
public:
    void OnWake() override;

private:
    void OnEnableFps(bool isOn);
    void OnEnableFpsLogging(bool isOn);
    void OnFrameTimingEnabled(bool isOn);
    void OnChangedCornerFpsDisplay(int index);
    void OnChangedCornerGPU_CPU(int index);

    Service<FPSDisplay> _fpsDisplay{this};
    Service<FrameTimingDisplay> _frameTimingDisplay{this};
    Ref<Toggle> _checkBox, _checkBoxFPSLogging, _checkBoxCPUGPU;
    Ref<Dropdown> _cornerDropdownFpsDisplay, _cornerDropdownCPU_GPU;
    BOOST_DESCRIBE_CLASS(CheatFpsTabView, (TabView), (), (),
        (_checkBox, _checkBoxFPSLogging, _checkBoxCPUGPU, _cornerDropdownFpsDisplay, _cornerDropdownCPU_GPU))
};
