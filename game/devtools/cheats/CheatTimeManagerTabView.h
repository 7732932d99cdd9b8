/*
 * Declares a page that chooses between the device's time and an offset.
 */
#pragma once

#include "engine/ui/TextField.h"
#include "game/devtools/cheats/TabView.h"

class CheatsSaveDataHolder;

// Shifts the game's clock.
class CheatTimeManagerTabView : public TabView
{
public:
    void OnWake() override;

private:
    // This only locks the field: its text stays, and Apply stores the offset even then.
    void OnValueChange(bool isOn) { _inputField->SetInteractable(!isOn); }
    void Apply();

    Ref<TextField> _inputField; // milliseconds
    Ref<Button> _applyButton;
    Ref<Toggle> _toggle; // the device's own time
    Service<CheatsSaveDataHolder> _saveDataHolder{this};
    BOOST_DESCRIBE_CLASS(CheatTimeManagerTabView, (TabView), (), (), (_inputField, _applyButton, _toggle))
};
