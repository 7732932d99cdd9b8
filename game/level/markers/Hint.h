#pragma once

#include "game/level/markers/HintModel.h"
#include "game/ui/framework/View.h"

class Image;
class Text;

// One sign. It stands still and turns to the player's eyes; from afar it is larger, so that he finds it, and near by
// smaller, so that it covers nothing.
class Hint : public View
{
public:
    void Show(HintSettings hintSettings, PlayerControllerNew& playerController);
    void Hide();

    void OnFrame() override;

    static constexpr float DistanceFromTargetToSide = 1.7f;

private:
    Ref<Image> _attentionIcon, _customIcon;
    Ref<Text> _infoText;
    float _rotateSpeed = 60; // degrees per second
    std::optional<HintSettings> _hintSettings;
    Ref<PlayerControllerNew> _player;
    BOOST_DESCRIBE_CLASS(Hint, (View), (), (), (_attentionIcon, _customIcon, _infoText, _rotateSpeed))
};
