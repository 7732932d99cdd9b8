/*
 * Builds the names under which quarters, categories and bundles are known to the assets, the shop
 * and the translations. All of them are put together from the enum texts, so renaming an
 * enumerator's text changes asset keys, product ids and terms at once. BundleOf is the one way
 * back, from a product id to a bundle.
 */
#include "game/skins/city/IdParser.h"

#include "game/shop/ProductConcrete.h"

namespace
{
    const std::string bundlePrefix = "city_skin_all_";

    std::string ToLower(std::string text)
    {
        // The cast to unsigned char matters: tolower is undefined for negative values, which a
        // plain char can hold.
        std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return char(std::tolower(c)); });
        return text;
    }
    std::string ToUpper(std::string text)
    {
        std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return char(std::toupper(c)); });
        return text;
    }
}

std::string IdParser::SpriteName(QuarterId quarter, CategoryId category, BundleId bundle)
{
    // With the enumerators' names as texts, Default, Ridazizu and Building give
    // "CsDefault-RidazizuBuilding". The spawner looks templates up under the same key that the
    // cards use for sprites.
    return SpriteName(bundle) + "-" + Records::EnumToText(quarter) + Records::EnumToText(category);
}
std::string IdParser::SpriteName(BundleId bundle) { return "Cs" + Records::EnumToText(bundle); }

std::string IdParser::ProductName(QuarterId quarter, CategoryId category, BundleId bundle)
{
    return ToLower("city_skin_" + Records::EnumToText(quarter) + "_" + Records::EnumToText(category) + "_"
        + Records::EnumToText(bundle));
}
std::string IdParser::BundleProductName(BundleId bundle) { return bundlePrefix + ToLower(Records::EnumToText(bundle)); }

std::optional<BundleId> IdParser::BundleOf(const std::string& productId)
{
    if (!productId.starts_with(bundlePrefix))
        return {};
    // Builds the id of each bundle and compares it, rather than cutting the text apart, so it
    // can't drift from BundleProductName. An unknown ending gives an empty result.
    for (const Records::EnumName& each : Records::EnumNames<BundleId>())
        if (BundleProductName(BundleId(each.value)) == productId)
            return BundleId(each.value);
    return {};
}

std::string IdParser::QuarterEquipTerm(QuarterId quarter)
{
    return "CITY_SKIN_" + ToUpper(Records::EnumToText(quarter));
}
std::string IdParser::CategoryTerm(CategoryId category)
{
    return "CITY_SKIN_CATEGORY_" + ToUpper(Records::EnumToText(category));
}
std::string IdParser::ElementTerm(BundleId bundle)
{
    return "CITY_SKIN_" + ToUpper(Records::EnumToText(bundle)) + "_COLLECT";
}
std::string IdParser::ElementBtnTerm(bool isInteractable)
{
    return isInteractable ? "CITY_SKIN_BUTTON_SELECT" : "BUTTON_SELECTED";
}

std::string IdParser::SimplePriceText(const ProductConcrete& product)
{
    return ProductCocreteUtils::GetPriceText(product);
}
std::pair<std::string, std::string> IdParser::DiscountedText(const ProductConcrete& product)
{
    // The icon is added by hand to the original price only; SimplePriceText supplies the current
    // one complete.
    return {product.GetOriginalPriceString() + ProductCocreteUtils::CurrencyIcon(product), SimplePriceText(product)};
}
