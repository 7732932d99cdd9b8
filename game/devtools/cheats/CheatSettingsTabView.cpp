/*
 * Sets how transparent the panel around this page is, and in which corner its open button sits.
 * Both go through the view found among the parents in OnWake, and without one the panel is left as
 * it is.
 */
#include "game/devtools/cheats/CheatSettingsTabView.h"

#include "game/devtools/cheats/CheatPanel.h"

REGISTER_COMPONENT(CheatSettingsTabView)

void CheatSettingsTabView::OnWake()
{
    TabView::OnWake();
    _cheatPanelView = GetObject().FindInParents<CheatPanelView>();
    _sliderAlpha->changed.Add(this, &CheatSettingsTabView::OnChangeAlpha);
    _openButtonCorner->changed.Add(this, &CheatSettingsTabView::SetOpenButtonCorner);
}

void CheatSettingsTabView::OnChangeAlpha(float value)
{
    if (_cheatPanelView)
        _cheatPanelView->CanvasGroup().SetAlpha(value);
    // Rounded, not cut off: 0.456 reads as 46%.
    _sliderLabel->SetText("Alpha - " + std::to_string(int(std::lround(value * 100))) + "%");
}

void CheatSettingsTabView::SetOpenButtonCorner(int index)
{
    constexpr Vector2 corners[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}}; // clockwise, from the upper left
    if (!_cheatPanelView || index < 0 || index >= int(std::size(corners)))
        return;
    RectTransform& button = _cheatPanelView->OpenButtonRect();
    // Anchors and pivot take the same corner, so a zero offset sets the button right into it;
    // index 1 gives the upper right.
    button.SetAnchors(corners[index], corners[index]);
    button.SetPivot(corners[index]);
    button.SetAnchoredPosition({});
}
