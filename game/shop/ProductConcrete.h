#pragma once

#include "game/data/configuration/ProductPayout.h"

struct ILocaleHolder;

enum class SaleType // how a product is paid
{
    None = 0, // not for sale
    Apples = 1,
    ForAds = 3, // by watching an advert
    Gems = 4
};
BOOST_DESCRIBE_ENUM(SaleType, None, Apples, ForAds, Gems)

// A product of the shop's catalogue.
struct ProductConcrete
{
    std::string id;
    ::SaleType saleType = ::SaleType::None;
    int price = 0; // apples or gems
    int discount = 0; // percent: shows what it cost before
    std::vector<std::string> allowedCountries, deniedCountries; // codes or continents
    std::vector<std::string> disableIfProductBought;
    std::vector<ProductPayout> payouts;

    bool IsFoAds() const { return saleType == ::SaleType::ForAds; }
    bool IsValid(const ILocaleHolder& locale) const; // may be offered to this player
    bool IsBought() const { return false; } // for good: whatever is paid in coins can be bought again
    int GetPrice() const { return price; }
    std::string GetPriceString() const { return std::to_string(price); }
    int GetOriginalPrice() const;
    std::string GetOriginalPriceString() const { return std::to_string(GetOriginalPrice()); }
    bool HasPayoutByName(PayoutId kind, const std::string& name) const;
    const ProductPayout* TryGetFirstPayout(PayoutId kind) const; // null: there is none
    ProductPayout* TryGetFirstPayout(PayoutId kind);
    bool operator==(const ProductConcrete&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProductConcrete, (),
    (id, saleType, price, discount, allowedCountries, deniedCountries, disableIfProductBought, payouts))

namespace ProductCocreteUtils
{
    // The template of its buy button; empty: it costs nothing.
    std::string GetDefaultButtonBig(const ProductConcrete& product);
    std::string GetDefaultButtonSmall(const ProductConcrete& product);
    std::string CurrencyIcon(const ProductConcrete& product); // as a tag of a text
    std::string GetPriceText(const ProductConcrete& product); // with that icon; an advert has no number
}
