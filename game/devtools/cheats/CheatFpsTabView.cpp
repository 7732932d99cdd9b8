/*
 * Connects the toggles and dropdowns of a page with the frame rate display and the frame timing
 * display. OnWake first copies the displays' present state into the controls and then adds the
 * listeners; from then on each change goes from a control to its display. Logging depends on the
 * frame rate display: it can start only while that is enabled.
 */
#include "game/devtools/cheats/CheatFpsTabView.h"

#include "game/devtools/overlays/FrameTimingDisplay.h"

REGISTER_COMPONENT(CheatFpsTabView)

using Corner = FPSDisplay::Corner;

namespace
{
    void ListCorners(Dropdown& dropdown, Corner current)
    {
        std::vector<std::string> options = dropdown.GetOptions();
        for (const Records::EnumName& each : Records::EnumNames<Corner>())
            options.emplace_back(each.name);
        const auto chosen = std::find(options.begin(), options.end(), Records::EnumToText(current));
        // Reckoned before the list is moved away. The names are added behind options the dropdown
        // already has: with one such option, the second corner gets index 2.
        const int index = int(chosen - options.begin());
        dropdown.SetOptions(std::move(options));
        dropdown.SetValue(index, false);
    }

    // Goes by the option's text, not by its index, because other options may stand before the
    // corners. A text that names no corner leaves the display where it is.
    template <class Display>
    void Place(Display& display, const Dropdown& dropdown, int index)
    {
        Corner corner{};
        if (Records::EnumFromText(dropdown.GetOptions().at(std::size_t(index)), corner))
            display.SetCornerPosition(corner);
    }
}

void CheatFpsTabView::OnWake()
{
    TabView::OnWake();
    _checkBox->SetOn(_fpsDisplay->IsEnabled(), false);
    _checkBoxFPSLogging->SetOn(_fpsDisplay->Logging, false);
    _checkBoxCPUGPU->SetOn(_frameTimingDisplay->IsEnabled(), false);
    ListCorners(*_cornerDropdownFpsDisplay, _fpsDisplay->CurrentCorner());
    ListCorners(*_cornerDropdownCPU_GPU, _frameTimingDisplay->CurrentCorner());
    _checkBox->changed.Add(this, &CheatFpsTabView::OnEnableFps);
    _cornerDropdownFpsDisplay->changed.Add(this, &CheatFpsTabView::OnChangedCornerFpsDisplay);
    _checkBoxFPSLogging->changed.Add(this, &CheatFpsTabView::OnEnableFpsLogging);
    _checkBoxCPUGPU->changed.Add(this, &CheatFpsTabView::OnFrameTimingEnabled);
    _cornerDropdownCPU_GPU->changed.Add(this, &CheatFpsTabView::OnChangedCornerGPU_CPU);
}

void CheatFpsTabView::OnEnableFps(bool isOn)
{
    // Logging has to end first: once the display is disabled, OnEnableFpsLogging turns back before
    // it reaches StopLogging.
    if (_fpsDisplay->Logging)
        _checkBoxFPSLogging->SetOn(false);
    _fpsDisplay->SetEnabled(isOn);
}

void CheatFpsTabView::OnEnableFpsLogging(bool isOn)
{
    // Without a running display the box just goes back to off, and logging is neither started nor
    // stopped.
    if (!_fpsDisplay->IsEnabled())
        return _checkBoxFPSLogging->SetOn(false, false);
    isOn ? _fpsDisplay->StartLogging() : _fpsDisplay->StopLogging();
}

void CheatFpsTabView::OnFrameTimingEnabled(bool isOn) { _frameTimingDisplay->SetEnabled(isOn); }

void CheatFpsTabView::OnChangedCornerFpsDisplay(int index) { Place(*_fpsDisplay, *_cornerDropdownFpsDisplay, index); }

void CheatFpsTabView::OnChangedCornerGPU_CPU(int index) { Place(*_frameTimingDisplay, *_cornerDropdownCPU_GPU, index); }
