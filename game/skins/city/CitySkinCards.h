#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/View.h"

struct ProductConcrete;

// Buys a look of the town, or puts on one that is his.
class CitySkinButton : public Component
{
public:
    void ShowPrice(const ProductConcrete& product); // and the one before, when it is on sale
    void ShowSelection(bool isInteractable); // false: the town wears it
    ::Button& Button() const { return *_button; }

private:
    Ref<::Button> _button;
    Ref<Image> _face;
    Ref<Text> _text, _textSale;
    BOOST_DESCRIBE_CLASS(CitySkinButton, (), (), (), (_button, _face, _text, _textSale))
};

// A card of the city's windows: a picture, a name, and a button or the whole card to press.
class CitySkinCard : public View
{
public:
    void OnWake() override;
    void SetSprite(const std::string& name);
    void SetHeaderText(const std::string& text);
    CitySkinButton& ProductButton() const { return *_productButton; }

    ViewSignal<> Pressed{this};

private:
    Ref<Text> _headerTxt; // may be none
    Ref<Image> _icon;
    Ref<Button> _btn; // may be none
    Ref<CitySkinButton> _productButton; // may be none
    BOOST_DESCRIBE_CLASS(CitySkinCard, (View), (), (), (_headerTxt, _icon, _btn, _productButton))
};
