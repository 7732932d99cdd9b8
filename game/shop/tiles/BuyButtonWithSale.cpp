/*
 * Shows a buy button's price in its plain or its sale place, and dims the button when it is
 * locked.
 */
#include "game/shop/tiles/BuyButtonWithSale.h"

#include "engine/ui/Text.h"

REGISTER_COMPONENT(BuyButtonWithSale)

void BuyButtonWithSale::OnPop()
{
    BuyButton::OnPop();
    // Undoes what the previous use left, such as a lock or a sale label.
    SetInteractable(true);
    SetSale(false);
}

void BuyButtonWithSale::SetSale(bool isActive, const std::string& saleText)
{
    // One price text serves both looks by changing its parent.
    text->GetTransform().SetParent(&(isActive ? textHolderSales : textHolderDefault)->GetTransform(), false);
    text->GetRectTransform().SetAnchoredPosition({});
    textSale->GetObject().SetActive(isActive);
    textSale->SetText(saleText);
}

void BuyButtonWithSale::SetInteractable(bool isInteractable)
{
    Button().SetInteractable(isInteractable);
    _canvasGroup->SetAlpha(isInteractable ? 1 : 0.5f);
}

void BuyButtonWithSale::SetColor(const Color& color) { imageBg->SetColor(color); }
