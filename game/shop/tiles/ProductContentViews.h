#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/shop/ShopConfigs.h"
#include "game/ui/framework/View.h"

class DifficultyNeighbour;
class Image;
class RawImage;
class Skin;
class Sprite;
class Text;
class UiTimerController;
class ViewPool;

// The small views that a tile may carry besides its title and its button.

namespace ProductContentExtention
{
    void Place(View& view, const ProductContent& content);
    Task<View*> CreateView(ViewPool& viewPool, ProductContent content, Ref<Transform> parent);
}

class ImageView : public View
{
public:
    void SetImage(const ProductContent& content, std::shared_ptr<Sprite> sprite); // none: nothing is shown

private:
    Ref<Image> _image;
    BOOST_DESCRIBE_CLASS(ImageView, (View), (), (), (_image))
};

// What it cost before, and how much less that is now.
class LabelDiscountView : public View
{
public:
    void SetDiscountPrice(const std::shared_ptr<ProductConcrete>& product); // hides itself when there is none

private:
    Ref<Text> _discountPriceText, _discountPecentageText;
    BOOST_DESCRIBE_CLASS(LabelDiscountView, (View), (), (), (_discountPriceText, _discountPecentageText))
};

// Counts down to the end of an offer.
class LabelTimer : public View
{
public:
    void OnPush() override;
    void StartTimer(const std::string& endTime); // "dd.MM.yyyy" or "dd.MM.yyyy HH:mm"; anything else is over
    ViewSignal<> TimeOut{this};

private:
    Ref<Text> _timerText;
    std::string _timeFormat;
    std::unique_ptr<UiTimerController> _timerController;
    BOOST_DESCRIBE_CLASS(LabelTimer, (View), (), (), (_timerText, _timeFormat))
};

class TextLocalizedView : public View
{
public:
    void SetTranslationKey(const std::string& term);

private:
    Ref<Text> _text;
    BOOST_DESCRIBE_CLASS(TextLocalizedView, (View), (), (), (_text))
};

// A live model in a skin. Out of sight it rests: nothing is drawn.
class RidazizuSkinRenderedTexture : public View
{
public:
    void OnPush() override;
    void OnFrame() override;
    Task<> Show(std::shared_ptr<Skin> skin);

private:
    Ref<RawImage> _rawImage;
    Ref<DifficultyNeighbour> _renderer;
    BOOST_DESCRIBE_CLASS(RidazizuSkinRenderedTexture, (View), (), (), (_rawImage))
};
