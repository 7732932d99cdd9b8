/*
 * Shows a product's price, or the word for free where IsFoAds holds, with a coin image beside
 * prices in apples.
 */
#include "game/skins/selector/PriceButton.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/text/LocalizationTerms.h"

REGISTER_COMPONENT(PriceButton)

void PriceButton::SetProduct(IStoreProvider::Product product)
{
    _product = std::move(product);
    if (_product == nullptr)
        return;
    _text->SetText(_product->IsFoAds() ? LocalizationTerms::FREE() : _product->GetPriceString());
    _coinImage->SetEnabled(_product->saleType == SaleType::Apples);
}

void PriceButton::SetPriceElementsVisibleState(bool isVisible)
{
    _text->SetEnabled(isVisible);
    // A product not paid in apples keeps the coin hidden even when its price is shown again.
    _coinImage->SetEnabled(isVisible && _product != nullptr && _product->saleType == SaleType::Apples);
}
