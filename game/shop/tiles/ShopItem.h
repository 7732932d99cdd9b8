#pragma once

#include "game/shop/ShopConfigs.h"
#include "game/shop/tiles/ShopButtons.h"

class AddedEffectManager;
class HouseSkinSavesHolder;
class NoInternetDisabler;
class NoInternetDisablerFactory;
class RewardLines;
class SkinsController;
class StoreSpriteHolder;
class ViewPool;
struct IStoreProvider;

// A tile of the shop: what is sold, and the button that buys it. ShopItemFactory makes them.
class ShopItem : public View
{
public:
    void OnWake() override;
    void Clear() override;

    virtual bool Validate(const ShopItemConfig&) const { return true; } // whether it is worth showing (any more)
    virtual Task<> Populate(ShopItemConfig config);
    void Refresh(); // whether it can be bought now
    void Expire() { _isOutdated = true, Outdated.Raise(); }
    bool IsOutdated() const { return _isOutdated; }

    const ShopItemConfig& Config() const { return _config; }
    Transform& Content() const;
    void AddContent(View& view) { _views.emplace_back(view); } // goes back with the tile
    bool HasBuyButton() const { return bool(_buyButton); }
    void SetBuyButton(BuyButton& button);

    ViewSignal<ShopItem&, bool> ItemPurchased{this}; // false: it wasn't
    ViewSignal<> Outdated{this}; // it should go

protected:
    virtual std::string DefaultButton() const; // empty: it has none
    virtual void FillButton(BuyButton& button);
    virtual std::vector<ProductPayout> GetAdded() const; // whose pictures rise from the tile when they are bought

    Service<ViewPool> _viewPool{this};
    Service<IStoreProvider> _storeProvider{this};

private:
    Task<> Buy();
    Task<> ShowAddedEffect(std::vector<ProductPayout> added);
    Task<> PopulateButtons();
    Task<std::string> ResolveTitle();

    Ref<Image> background;
    Ref<Text> _titleText;
    Ref<RectTransform> _buyButtonParent, _content;
    Ref<::Button> buyButtonPanel; // the whole tile

    ShopItemConfig _config;
    std::vector<Ref<View>> _views;
    Ref<BuyButton> _buyButton;
    std::shared_ptr<NoInternetDisabler> _noInternetDisabler;
    unsigned _use = 0; // tells an answer that comes too late: the tile shows something else
    bool _isBuying = false, _isShowing = false, _isOutdated = false;
    double _restEnd = 0; // on the real clock
    Service<StoreSpriteHolder> _storeSpriteHolder{this};
    Service<AddedEffectManager> _addedEffectManager{this};
    Service<NoInternetDisablerFactory> _noInternetDisablerFactory{this};
    Service<IWindowHandler> _windowHandler{this};
    BOOST_DESCRIBE_CLASS(ShopItem, (View), (), (), (background, _titleText, _buyButtonParent, _content, buyButtonPanel))
};

// Paid with an advert.
class TimerShopItem : public ShopItem
{
protected:
    std::string DefaultButton() const override;
    void FillButton(BuyButton& button) override;
    BOOST_DESCRIBE_CLASS(TimerShopItem, (ShopItem), (), (), ())
};

// Looks, one or a set. It stays as long as one of them is missing.
class LooksShopItem : public ShopItem
{
public:
    bool Validate(const ShopItemConfig& item) const override { return !GetMissing(item).empty(); }

protected:
    std::vector<ProductPayout> GetAdded() const override { return GetMissing(Config()); }
    virtual std::vector<ProductPayout> GetMissing(const ShopItemConfig& item) const = 0;
};

// Of the Ridazizu.
class SkinsShopItem : public LooksShopItem
{
protected:
    void FillButton(BuyButton& button) override;
    std::vector<ProductPayout> GetMissing(const ShopItemConfig& item) const override;

private:
    Ref<Text> customPrice;
    Service<SkinsController> _skinsController{this};
    BOOST_DESCRIBE_CLASS(SkinsShopItem, (ShopItem), (), (), (customPrice))
};

// Of his house.
class HouseSkinsShopItem : public LooksShopItem
{
protected:
    std::vector<ProductPayout> GetMissing(const ShopItemConfig& item) const override;

private:
    Service<HouseSkinSavesHolder> _houseSkinSavesHolder{this};
    BOOST_DESCRIBE_CLASS(HouseSkinsShopItem, (ShopItem), (), (), ())
};

// A bundle: it shows all that it gives.
class SpecialToolShopItem : public ShopItem
{
public:
    void Clear() override;
    Task<> Populate(ShopItemConfig config) override;

protected:
    std::vector<ProductPayout> GetAdded() const override;

private:
    Ref<RewardLines> rewards;
    BOOST_DESCRIBE_CLASS(SpecialToolShopItem, (ShopItem), (), (), (rewards))
};
