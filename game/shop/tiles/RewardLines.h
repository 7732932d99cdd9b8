#pragma once

#include "game/data/configuration/ProductPayout.h"
#include "game/ui/framework/View.h"

class Image;
class RectTransform;
class Sprite;
class StoreSpriteHolder;
class Text;
class ViewPool;

// A payout as a picture with its amount.
class OfferSpecialToolRewardView : public View
{
public:
    void Init(std::shared_ptr<Sprite> sprite, int count, float size);

private:
    Ref<Image> image;
    Ref<Text> price;
    BOOST_DESCRIBE_CLASS(OfferSpecialToolRewardView, (View), (), (), (image, price))
};

// What a bundle holds: up to two lines of three pictures. A payout without a name has none.
class RewardLines : public Component
{
public:
    Task<> Show(std::vector<ProductPayout> payouts);
    void Clear();

    static constexpr std::size_t AmountRewardInLine = 3;

private:
    Ref<RectTransform> firstRewardLine, secondRewardLine;
    float imageSize = 110;
    std::vector<Ref<View>> _viewRewards;
    unsigned _showing = 0;
    Service<ViewPool> _viewPool{this};
    Service<StoreSpriteHolder> _spriteHolder{this};
    BOOST_DESCRIBE_CLASS(RewardLines, (), (), (), (firstRewardLine, secondRewardLine, imageSize))
};
