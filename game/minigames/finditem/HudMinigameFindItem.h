#pragma once

#include "engine/ui/Graphic.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/ui/framework/Controller.h"

class HudMinigameFindItem;

// How loud the player is: a bar for each unit, and an ear that turns red when it was too loud.
struct NoiseIndicator
{
    std::vector<Ref<SceneObject>> _noiseLevelImages;
    Ref<Image> _earTargetImage;
    Color _redTarget{1, 0.25f, 0.2f, 1};

    void SetNoiseLevel(int level) const;
};
BOOST_DESCRIBE_STRUCT(NoiseIndicator, (), (_noiseLevelImages, _earTargetImage, _redTarget))

class HudMinigameFindItemView : public ViewUi<HudMinigameFindItem>
{
public:
    const NoiseIndicator& Indicator() const { return _noiseIndicator; }
    void SetEndPanelEnabled(bool isEnabled) { _endPanel->SetActive(isEnabled); }

private:
    NoiseIndicator _noiseIndicator;
    Ref<SceneObject> _endPanel;
    BOOST_DESCRIBE_CLASS(HudMinigameFindItemView, (ScenarioView), (), (), (_noiseIndicator, _endPanel))
};

// Lies over the level's HUD, which goes on.
class HudMinigameFindItem : public Extends<Controller<HudMinigameFindItemView>>
{
public:
    HudMinigameFindItem(HudMinigameFindItemView& view, IWindowHandler& windowHandler, MinigameFindItemFacade& minigame);
    void Open(const std::any& openData) override;

private:
    MinigameFindItemFacade& _minigame;
};
