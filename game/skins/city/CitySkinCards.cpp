/*
 * Fills the cards of the city's windows and the button that shows either a price or a selection.
 * Both states set the colour, the text, the sale label and whether it can be pressed, so they may
 * follow each other in any order. A card joins the clicks of whichever buttons it has into
 * Pressed, and the windows listen to that alone.
 */
#include "game/skins/city/CitySkinCards.h"

#include "engine/texts/Localisation.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/shop/ProductConcrete.h"
#include "game/skins/city/IdParser.h"

REGISTER_COMPONENT(CitySkinButton)
REGISTER_COMPONENT(CitySkinCard)

namespace
{
    constexpr Color priceColor{0.3f, 0.55f, 0.95f, 1}, selectColor{0.3f, 0.75f, 0.42f, 1};
}

void CitySkinButton::ShowPrice(const ProductConcrete& product)
{
    const bool isOnSale = product.discount > 0;
    _face->SetColor(priceColor);
    _text->SetText(
        IdParser::SimplePriceText(product) + (product.IsFoAds() ? " " + LocalizationTerms::FREE() : std::string()));
    _textSale->GetObject().SetActive(isOnSale);
    if (isOnSale)
        _textSale->SetText(IdParser::DiscountedText(product).first);
    // Needed because ShowSelection(false) may have switched the same button off before.
    _button->SetInteractable(true);
}

void CitySkinButton::ShowSelection(bool isInteractable)
{
    _face->SetColor(selectColor);
    _text->SetTerm(IdParser::ElementBtnTerm(isInteractable));
    _textSale->GetObject().SetActive(false);
    _button->SetInteractable(isInteractable);
}

void CitySkinCard::OnWake()
{
    View::OnWake();
    // Either button may be missing, so each is checked before its click is hooked up.
    if (_btn)
        _btn->clicked.Add(this, [this] { Pressed.Raise(); });
    if (_productButton)
        _productButton->Button().clicked.Add(this, [this] { Pressed.Raise(); });
}

void CitySkinCard::SetSprite(const std::string& name)
{
    _icon->SetSprite(Assets::Has<Sprite>(name) ? Assets::Load<Sprite>(name) : nullptr);
}

void CitySkinCard::SetHeaderText(const std::string& text) { _headerTxt->SetText(text); }
