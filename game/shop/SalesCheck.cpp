#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/inventory/InventoryDataHolder.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/ShopConfigs.h"
#include "game/shop/offers/OffersConfig.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinConfigs.h"
#include "game/skins/SkinsCollections.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/skins/city/IdParser.h"
#include "game/ui/framework/WindowType.h"

#include <fstream>

// Skins, what is sold, and how it is shown, checked against each other.

namespace
{
    template <class Record>
    Record ReadConfig(const std::string& name)
    {
        std::ifstream file(Assets::GetRoot() / "resources/RemoteConfigs" / (name + ".json"));
        std::stringstream text;
        text << file.rdbuf();
        Record record{};
        Records::FromText(text.str(), record);
        return record;
    }

    struct Sales
    {
        JsonReading& reading;
        ProductCatalogConcreteV2 catalogue = ReadConfig<ProductCatalogConcreteV2>("ProductCatalogConcreteV2");
        ShopItemsConfig shop = ReadConfig<ShopItemsConfig>("ShopItemsConfig");
        OffersConfig offers = ReadConfig<OffersConfig>("OffersConfig");
        CitySkinConfig city = ReadConfig<CitySkinConfig>("CitySkinConfig");
        SkinboxConfig boxes = ReadConfig<SkinboxConfig>("SkinboxConfig");
        std::shared_ptr<SkinsCollections> skins = Assets::Load<SkinsCollections>("SkinsCollections");

        void Complain(const std::string& file, const std::string& what) const
        {
            reading.problems.push_back("resources/RemoteConfigs/" + file + ".json: " + what);
        }
        const ProductConcrete* Find(const std::string& id) const
        {
            for (const ProductConcrete& each : catalogue.products)
                if (each.id == id)
                    return &each;
            return nullptr;
        }
        bool IsCredited(const ProductPayout& payout) const
        {
            if (payout.id == PayoutId::Skin)
                return skins->Find(payout.name) != nullptr;
            if (payout.id == PayoutId::HouseSkin)
                return Assets::Load<HouseSkinSettingsSO>("HouseSkinSettings")->IsSkinIdExist(payout.name);
            return PayoutProvider::IsPossible(payout);
        }
        // Apples that a box brings on average to whoever has all skins already.
        float BoxWorth() const
        {
            const TiersDropCounter& weights = boxes.tiersDropCounterDistribution;
            const int weightOf[] = {weights.tier1, weights.tier2, weights.tier3};
            float worth = 0;
            for (int tier = 0; tier < 3; ++tier)
            {
                int most = 0;
                for (const auto& skin : skins->GetDefaultCollection().skins)
                    if (int(skin->Rarity()) == tier)
                        most = std::max(most, skin->SellPrice());
                worth += float(most * weightOf[tier]) / float(weights.tier1 + weights.tier2 + weights.tier3);
            }
            return worth;
        }
        void CheckProducts() const
        {
            for (const ProductConcrete& product : catalogue.products)
            {
                float returned = 0;
                for (const ProductPayout& payout : product.payouts)
                {
                    if (!IsCredited(payout))
                        Complain(
                            "ProductCatalogConcreteV2", product.id + " pays out what nobody credits: " + payout.name);
                    returned += payout.id == PayoutId::GoldenApple ? float(payout.count)
                        : payout.id == PayoutId::SkinBox           ? float(payout.count) * BoxWorth()
                                                                   : 0;
                }
                if (product.payouts.empty())
                    Complain("ProductCatalogConcreteV2", product.id + " gives nothing");
                if (product.saleType == SaleType::Apples && returned > float(product.price))
                    Complain("ProductCatalogConcreteV2", product.id + " gives back more apples than it costs");
            }
        }
        static bool HasPicture(const ShopItemConfig& item)
        {
            return item.view.view.starts_with("SpecialTool") // shows all that it gives
                || std::any_of(item.contents.begin(), item.contents.end(),
                    [](const ProductContentContainer& each)
                    {
                        return each.type == ProductContentType::RidazizuSkin
                            || (each.type == ProductContentType::Image && Assets::Has<Sprite>(each.data.data));
                    });
        }
        void CheckTiles() const
        {
            for (const ShopItemConfig& item : shop.items)
            {
                const std::string name = "the tile " + item.id;
                if (!item.storeId.empty() && Find(item.storeId) == nullptr)
                    Complain("ShopItemsConfig", name + " has no product " + item.storeId);
                if (!HasPicture(item))
                    Complain("ShopItemsConfig", name + " has no picture");
                if (std::none_of(shop.pages.begin(), shop.pages.end(),
                        [&](const ShopPageData& page)
                        { return std::find(page.items.begin(), page.items.end(), item.id) != page.items.end(); }))
                    Complain("ShopItemsConfig", name + " is on no page");
            }
        }
        void CheckOffers() const
        {
            for (const OfferConfig& offer : offers.offers)
            {
                const std::string& id = offer.productId;
                const bool isDouble = offer.customWindowType == WindowType::DoubleOfferPopup;
                if (Find(id) == nullptr || (isDouble && Find(offer.relatedShopItemId) == nullptr))
                    Complain("OffersConfig", "the offer " + id + " lacks a product");
                if (std::none_of(offers.levels.begin(), offers.levels.end(),
                        [&](const OfferLevel& level)
                        { return std::count(level.productIds.begin(), level.productIds.end(), id) > 0; }))
                    Complain("OffersConfig", "the offer " + id + " is in no level");
                bool hasPlace = false;
                for (const auto& [name, place] : offers.places)
                    for (const OfferWeight& each : place.availableProducts)
                        if (each.Key == id)
                        {
                            hasPlace = true;
                            if (isDouble && name == Records::EnumToText(OfferPlaces::LoadingScreen))
                                Complain("OffersConfig", "the loading screen would hide the double offer " + id);
                        }
                if (!hasPlace)
                    Complain("OffersConfig", "the offer " + id + " comes nowhere");
            }
        }
        void CheckSkins() const
        {
            const auto data = Assets::Load<SkinsControllerData>("SkinsControllerData");
            for (const std::shared_ptr<Skin>& skin : skins->GetAllSkins())
            {
                const auto complain = [&](const std::string& what)
                { reading.problems.push_back("settings/skins/" + skin->Id() + ".json: " + what); };
                if (!Assets::Has<Template>(skin->Id()) || !Assets::Has<Sprite>(skin->Id()))
                    complain("has no model or no picture");
                if (skin != data->defaultSkin
                    && std::find(data->skins.begin(), data->skins.end(), skin) == data->skins.end())
                    complain("is missing in SkinsControllerData");
            }
            for (const std::shared_ptr<Skin>& skin : skins->GetDefaultCollection().skins)
                if (skin->attributes != SkinsAttributes::None)
                    reading.problems.push_back(
                        "settings/skincollections/SkinsCollections.json: no box may hold " + skin->Id());
        }
        void CheckCity() const
        {
            for (const QuarterConfig& quarter : city.quarters)
                for (const CategoryConfig& category : quarter.categories)
                {
                    if (std::count(category.bundleIds.begin(), category.bundleIds.end(), BundleId::Default) == 0)
                        Complain(
                            "CitySkinConfig", Records::EnumToText(quarter.quarterId) + " has a place without Default");
                    for (const BundleId bundle : category.bundleIds)
                        if (const std::string id
                            = IdParser::ProductName(quarter.quarterId, category.categoryId, bundle);
                            bundle != BundleId::Default && Find(id) == nullptr)
                            Complain("CitySkinConfig", "nothing sells " + id);
                }
        }
    };

    std::vector<std::string> solidPieces;
    void Look(const Scene& scene)
    {
        const std::string& name = scene.GetName();
        if (!name.starts_with("Cs") || name.find('-') == name.npos)
            return;
        for (const Collider* collider : scene.FindAll<Collider>(true))
            if (!collider->IsTrigger())
                return solidPieces.push_back(name);
    }
    void Conclude(JsonReading& reading)
    {
        for (const std::string& name : std::exchange(solidPieces, {}))
            reading.problems.push_back(
                "templates/skins/city/" + name + ".json: a piece that comes and goes may stop nobody");
        if (!Assets::Has<SkinsCollections>("SkinsCollections"))
            return; // other content than the game's
        const Sales sales{reading};
        sales.CheckProducts();
        sales.CheckTiles();
        sales.CheckOffers();
        sales.CheckSkins();
        sales.CheckCity();
    }
    const bool isChecked = ContentCheck::AddOverview(&Look, &Conclude);
}
