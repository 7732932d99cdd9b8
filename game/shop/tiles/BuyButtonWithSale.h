#pragma once

#include "game/shop/tiles/ShopButtons.h"

class CanvasGroup;
class Image;
class RectTransform;
struct Color;

// A buy button that can show what its product cost before.
class BuyButtonWithSale : public BuyButton
{
public:
    void OnPop() override;
    void SetSale(bool isActive, const std::string& saleText = {});
    void SetInteractable(bool isInteractable);
    void SetColor(const Color& color); // its face

private:
    Ref<RectTransform> textHolderDefault, textHolderSales; // where the price stands
    Ref<Text> textSale;
    Ref<Image> imageBg;
    Ref<CanvasGroup> _canvasGroup;
    BOOST_DESCRIBE_CLASS(
        BuyButtonWithSale, (BuyButton), (), (), (textHolderDefault, textHolderSales, textSale, imageBg, _canvasGroup))
};
