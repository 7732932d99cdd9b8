/*
 * Stores the toggle and the typed offset in the cheat data when Apply is clicked.
 */
#include "game/devtools/cheats/CheatTimeManagerTabView.h"

#include "game/devtools/cheats/CheatData.h"

REGISTER_COMPONENT(CheatTimeManagerTabView)

void CheatTimeManagerTabView::OnWake()
{
    TabView::OnWake();
    _toggle->changed.Add(this, &CheatTimeManagerTabView::OnValueChange);
    _applyButton->clicked.Add(this, &CheatTimeManagerTabView::Apply);
}

void CheatTimeManagerTabView::Apply()
{
    DisableButton(_applyButton, 2);
    CheatData& data = _saveDataHolder->Data();
    data.useLocalTime = _toggle->IsOn();
    int offset = 0;
    // Text that does not parse counts as 0, and the field is then rewritten to show the value
    // really stored.
    data.offset = TryParse(_inputField->GetText(), offset) ? offset : 0;
    _inputField->SetText(std::to_string(data.offset), false);
    _saveDataHolder->Save();
}
