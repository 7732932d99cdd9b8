/*
 * Answers questions about a catalogue product: whether this player may be offered it, what it cost
 * before its discount, what it pays out, and how its price and button are written. It works on the
 * product's own fields, with country and continent handed in by the locale. Nothing is stored, so
 * the answers follow a change of the product.
 */
#include "game/shop/ProductConcrete.h"

#include "game/core/constants/ShopViews.h"
#include "game/core/country/LocaleHolder.h"

// An empty list names nobody: no denied places means no ban, while IsValid has to let an empty
// allowed list through by itself.
static bool Lists(const std::vector<std::string>& places, const ILocaleHolder& locale)
{
    return std::any_of(places.begin(), places.end(),
        [&](const std::string& each) { return each == locale.CountryCode() || each == locale.ContinentName(); });
}

bool ProductConcrete::IsValid(const ILocaleHolder& locale) const
{
    // A denied place wins over an allowed one: with the continent allowed and the country denied,
    // the product isn't offered. A price of 0 is valid.
    const bool isForSale = saleType == ::SaleType::Apples || IsFoAds() || saleType == ::SaleType::Gems;
    return isForSale && !id.empty() && price >= 0 && (allowedCountries.empty() || Lists(allowedCountries, locale))
        && !Lists(deniedCountries, locale);
}

int ProductConcrete::GetOriginalPrice() const
{
    if (discount <= 0 || discount >= 100)
        return price;
    // Price 75 at 25 % off gives 7500 / 75 = 100. Price 7 at 60 % off gives 700 / 40 = 17 rest 20,
    // a tie, so 18; price 5 gives 12 rest 20 and stays 12. 64 bits keep price * 100 from
    // overflowing.
    const std::int64_t whole = std::int64_t(price) * 100, part = 100 - discount;
    const std::int64_t below = whole / part, twice = whole % part * 2;
    return int(below + (twice > part || (twice == part && below % 2 != 0))); // a tie goes to the even one
}

const ProductPayout* ProductConcrete::TryGetFirstPayout(PayoutId kind) const
{
    const auto found = std::find_if(payouts.begin(), payouts.end(), [=](const auto& each) { return each.id == kind; });
    return found == payouts.end() ? nullptr : &*found;
}

ProductPayout* ProductConcrete::TryGetFirstPayout(PayoutId kind)
{
    return const_cast<ProductPayout*>(std::as_const(*this).TryGetFirstPayout(kind));
}

bool ProductConcrete::HasPayoutByName(PayoutId kind, const std::string& name) const
{
    return std::any_of(
        payouts.begin(), payouts.end(), [&](const auto& each) { return each.id == kind && each.name == name; });
}

std::string ProductCocreteUtils::GetDefaultButtonBig(const ProductConcrete& product)
{
    return product.IsFoAds() ? Const::ADS_BUTTON_BIG : product.price > 0 ? Const::BUY_BUTTON_APPLES_BIG : "";
}

std::string ProductCocreteUtils::GetDefaultButtonSmall(const ProductConcrete& product)
{
    return product.IsFoAds() ? Const::ADS_BUTTON_SMALL : product.price > 0 ? Const::BUY_BUTTON_APPLES_SMALL : "";
}

std::string ProductCocreteUtils::CurrencyIcon(const ProductConcrete& product)
{
    switch (product.saleType)
    {
        case SaleType::Apples:
            return "<sprite=0>";
        case SaleType::Gems:
            return "<sprite=1>";
        case SaleType::ForAds:
            return "<sprite=2>";
        case SaleType::None:
            break;
    }
    // None has no icon, so GetPriceText throws as well for a product that isn't for sale.
    throw std::out_of_range("saleType of " + product.id);
}

std::string ProductCocreteUtils::GetPriceText(const ProductConcrete& product)
{
    return (product.IsFoAds() ? std::string() : product.GetPriceString() + " ") + CurrencyIcon(product);
}
