#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/shop/IStoreProvider.h"

// Buys one product: its price, and an apple where it is paid in apples.
class PriceButton : public Component
{
public:
    void SetProduct(IStoreProvider::Product product);
    void SetPriceElementsVisibleState(bool isVisible);
    ::Button& Button() const { return *_button; }

private:
    Ref<Text> _text;
    Ref<::Button> _button;
    Ref<Image> _coinImage;
    IStoreProvider::Product _product;
    BOOST_DESCRIBE_CLASS(PriceButton, (), (), (), (_text, _button, _coinImage))
};
