/*
 * Mirrors the facade's noise level as bars and an ear, and shows the end panel when the facade
 * asks for it after a loss.
 */
#include "game/minigames/finditem/HudMinigameFindItem.h"

REGISTER_COMPONENT(HudMinigameFindItemView)

void NoiseIndicator::SetNoiseLevel(int level) const
{
    // Level 3 lights the bars 0 to 2; a level above the number of bars lights them all.
    for (int i = 0; i < int(_noiseLevelImages.size()); ++i)
        _noiseLevelImages[std::size_t(i)]->SetActive(i < level);
    if (level > MinigameFindItemFacade::LoudestNoise)
        _earTargetImage->SetColor(_redTarget);
}

HudMinigameFindItem::HudMinigameFindItem(
    HudMinigameFindItemView& view, ::IWindowHandler& windowHandler, MinigameFindItemFacade& minigame)
    : Extends(view, windowHandler)
    , _minigame(minigame)
{
}

void HudMinigameFindItem::Open(const std::any&)
{
    Opening.Listen(_minigame.NoiseMaked, [this](int level) { ConcreteView.Indicator().SetNoiseLevel(level); });
    Opening.Listen(_minigame.ShowingEndPanel, [this] { ConcreteView.SetEndPanelEnabled(true); });
    // The signals tell only of changes, so the starting state is set by hand.
    ConcreteView.Indicator().SetNoiseLevel(0);
    ConcreteView.SetEndPanelEnabled(false);
}
