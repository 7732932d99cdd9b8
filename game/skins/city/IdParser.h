#pragma once

#include "game/skins/city/CitySkinConfig.h"

struct ProductConcrete;

// How the parts of the town are called elsewhere.
namespace IdParser
{
    std::string SpriteName(QuarterId quarter, CategoryId category, BundleId bundle); // of the template, too
    std::string SpriteName(BundleId bundle);
    std::string ProductName(QuarterId quarter, CategoryId category, BundleId bundle);
    std::string BundleProductName(BundleId bundle);
    std::optional<BundleId> BundleOf(const std::string& productId); // of a whole bundle
    std::string QuarterEquipTerm(QuarterId quarter);
    std::string CategoryTerm(CategoryId category);
    std::string ElementTerm(BundleId bundle);
    std::string ElementBtnTerm(bool isInteractable);
    // With the currency's icon. A product that isn't for sale is an error.
    std::string SimplePriceText(const ProductConcrete& product);
    std::pair<std::string, std::string> DiscountedText(const ProductConcrete& product); // before, now
}
