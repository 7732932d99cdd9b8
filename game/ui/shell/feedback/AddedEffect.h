#pragma once

#include "game/ui/framework/View.h"

class Image;
class RectTransform;
class Sprite;
class Text;
class ViewPool;

// A gained amount that rises from its place and fades.
class AddedEffectView : public View
{
public:
    void Init(int amount, std::shared_ptr<Sprite> sprite);
    void Rise();
    static constexpr float Delay = 0.1f, DurationMove = 2; // seconds

private:
    static constexpr float OffsetY = 200; // units

    Ref<Text> counter;
    Ref<Image> image;
    BOOST_DESCRIBE_CLASS(AddedEffectView, (View), (), (), (counter, image))
};

// Shows what was gained where it was gained, also while the game is paused.
class AddedEffectManager : public Object
{
public:
    explicit AddedEffectManager(ViewPool& viewPool)
        : _viewPool(viewPool)
    {
    }
    Task<AddedEffectView*> ShowEffect(int amount, std::shared_ptr<Sprite> sprite, Ref<RectTransform> parent);

private:
    ViewPool& _viewPool;
};
