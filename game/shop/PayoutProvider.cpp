#include "game/shop/PayoutProvider.h"

#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryHandler.h"
#include "game/services/ads/PremiumHolder.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/skins/city/CitySkinProductHolder.h"

namespace
{
    constexpr int mostItems = 100; // of one payout: the numbers come from outside

    template <class T>
    bool Names(const std::string& name)
    {
        T value{};
        if (!Records::EnumFromText(name, value))
            return false;
        const auto names = Records::EnumNames<T>();
        return std::any_of(names.begin(), names.end(), [=](const auto& each) { return T(each.value) == value; });
    }
}

PayoutProvider::PayoutProvider(IApplesHolder& applesHolder, AdvertisementActivator& advertisementActivator,
    PremiumHolder& premiumHolder, InventoryHandler& inventoryHandler, IInventoryProvider& inventoryProvider,
    HouseSkinSettingsSO& houseSkinSettings, HouseSkinSavesHolder& houseSkinSavesHolder,
    SkinsController& skinsController, CitySkinProductHolder& citySkinProductHolder,
    CitySkinDataHolder& citySkinDataHolder, RegistryHolder& registryHolder)
    : _applesHolder(applesHolder)
    , _advertisementActivator(advertisementActivator)
    , _premiumHolder(premiumHolder)
    , _inventoryHandler(inventoryHandler)
    , _inventoryProvider(inventoryProvider)
    , _houseSkinSettings(houseSkinSettings)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _skinsController(skinsController)
    , _citySkinProductHolder(citySkinProductHolder)
    , _citySkinDataHolder(citySkinDataHolder)
    , _registryHolder(registryHolder)
{
}

bool PayoutProvider::IsPossible(const ProductPayout& payout)
{
    switch (payout.id)
    {
        case PayoutId::GoldenApple:
        case PayoutId::SkinBox:
        case PayoutId::PremiumDay:
            return payout.count > 0;
        case PayoutId::BackPackSlot:
            return Names<BackpackSlotProductId>(payout.name);
        case PayoutId::BackPackItem:
            return Names<ItemType>(payout.name) && payout.count > 0;
        case PayoutId::DisableAds:
        case PayoutId::Skin:
        case PayoutId::HouseSkin:
        case PayoutId::CitySkinBundle:
        case PayoutId::CitySkinElement:
            return true;
        case PayoutId::None:
        case PayoutId::GhostMode:
            break;
    }
    return false;
}

bool PayoutProvider::CanCredit(const ProductPayout& payout) const
{
    if (payout.id == PayoutId::Skin)
        return _skinsController.GetSkin(payout.name) != nullptr;
    if (payout.id == PayoutId::HouseSkin)
        return _houseSkinSettings.IsSkinIdExist(payout.name);
    return IsPossible(payout);
}

void PayoutProvider::GivePayout(const std::string& source, const std::vector<ProductPayout>& payouts)
{
    Give(source, payouts, nullptr);
}

SellSimilarSkinsPopupData PayoutProvider::GiveProduct(const ProductConcrete& product)
{
    Give(product.id, product.payouts, &product);
    return std::exchange(_soldBack, {});
}

void PayoutProvider::SellBack(const std::string& id, int price, const ProductConcrete& product)
{
    _applesHolder.AddGoldenApples(price, &product);
    _soldBack.SkinNames.push_back(id);
    _soldBack.RewardApples += price;
}

void PayoutProvider::Give(
    const std::string& source, const std::vector<ProductPayout>& payouts, const ProductConcrete* product)
{
    int skinBoxes = 0;
    for (const ProductPayout& payout : payouts)
        if (!CanCredit(payout))
            Log::Error("nobody credits the payout " + Records::EnumToText(payout.id) + " " + payout.name);
        else if (payout.id == PayoutId::SkinBox)
            skinBoxes += std::min(payout.count, mostItems);
        else
            Log::Guard([&] { Credit(source, payout, product); });
    if (skinBoxes > 0)
        _skinsController.SetOpeningSkinBoxes(skinBoxes);
    _registryHolder.SaveChanges();
}

void PayoutProvider::Credit(const std::string& source, const ProductPayout& payout, const ProductConcrete* product)
{
    switch (payout.id)
    {
        case PayoutId::GoldenApple:
            return _applesHolder.AddGoldenApples(payout.count, product);
        case PayoutId::DisableAds:
            return _advertisementActivator.DisableAds();
        case PayoutId::Skin:
            return CreditSkin(source, payout.name, product);
        case PayoutId::HouseSkin:
            return CreditHouseSkin(source, payout.name, product);
        case PayoutId::BackPackSlot:
        {
            BackpackSlotProductId slot{};
            Records::EnumFromText(payout.name, slot);
            _inventoryHandler.AddSlot(slot);
            return;
        }
        case PayoutId::BackPackItem:
        {
            ItemType item{};
            Records::EnumFromText(payout.name, item);
            return _inventoryProvider.Payout(item, std::min(payout.count, mostItems));
        }
        case PayoutId::PremiumDay:
            return _premiumHolder.BuyPremiumDay(payout.count);
        case PayoutId::CitySkinElement:
            return _citySkinProductHolder.OnBought(source);
        case PayoutId::CitySkinBundle:
            return _citySkinProductHolder.OnBundleBought(source, _citySkinDataHolder.Config1());
        case PayoutId::None:
        case PayoutId::SkinBox:
        case PayoutId::GhostMode:
            return;
    }
}

void PayoutProvider::CreditSkin(const std::string& source, const std::string& id, const ProductConcrete* product)
{
    if (_skinsController.IsSkinLocked(id))
        _skinsController.UnlockSkin(id, source);
    else if (product != nullptr)
        SellBack(id, _skinsController.GetSkin(id)->SellPrice(), *product);
    else
        _skinsController.AddDuplicate(id);
}

void PayoutProvider::CreditHouseSkin(const std::string& source, const std::string& id, const ProductConcrete* product)
{
    if (!_houseSkinSavesHolder.IsSkinBought(id))
        _houseSkinSavesHolder.UnlockSkin(id, source);
    else if (product != nullptr)
        SellBack(id, _houseSkinSettings.GetSkinById(id).sellPrice, *product);
    else
        _applesHolder.AddGoldenApples(_houseSkinSettings.GetSkinById(id).sellPrice, nullptr);
}
