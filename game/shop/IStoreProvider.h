#pragma once

#include "engine/frame/Frame.h"
#include "game/shop/ProductConcrete.h"

// What the game sells, for apples, gems or a watched advert. The catalogue comes from remote configuration.
struct IStoreProvider
{
    using Product = std::shared_ptr<ProductConcrete>;
    using Products = std::vector<Product>;

    virtual ~IStoreProvider() = default;
    virtual bool IsInit() const = 0; // ready to sell
    virtual bool IsInitFailed() const { return false; }
    bool IsInitializing() const { return !IsInit() && !IsInitFailed(); }

    virtual bool HasProduct(const std::string& id) const = 0;
    virtual Product GetProduct(const std::string& id) const = 0; // throws when there is none
    Product FindProduct(const std::string& id) const // null: not for sale, or not yet
    {
        return IsInit() && HasProduct(id) ? GetProduct(id) : nullptr;
    }
    // Those that this player may be offered, in the catalogue's order.
    virtual Products GetProducts(const std::function<bool(const ProductConcrete&)>& predicate) const = 0;
    virtual Products GetProducts(PayoutId onlyPayouts) const = 0; // nothing else is in them
    virtual Products GetProductsWhereAnyPayout(PayoutId payout) const = 0;
    virtual bool IsProductBoughtSafe(const std::string& id) const = 0;

    // False when he has it already, of a set all skins, or when nobody could credit what it gives.
    virtual bool IsBuyAllowed(const ProductConcrete& product) const = 0;

    // Pays and credits in one go, or does nothing: false. One purchase runs at a time; another meanwhile is refused. It
    // goes on when its window closes, so whoever awaits it looks whether his own is still open.
    virtual Task<bool> BuyProduct(std::string id) = 0;
    virtual bool IsBuying() const { return false; } // an answer is awaited

    Signal<> NotEnoughApples; // or gems
    Signal<int> SoldBack; // what he had of a set came back as so many apples; a window says so
};
