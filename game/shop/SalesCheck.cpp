/*
 * Cross-checks the shop's catalogue, tiles, pages, offers, quest rewards, skins and city parts,
 * and adds what doesn't fit to the problems of a content check. Two functions are registered at
 * static initialisation: Look gets scenes and notes city pieces that block, and Conclude reports
 * those and builds Sales, which loads the configs and runs its checks. The checks are about names
 * and numbers that must agree between configs and assets. They share one JsonReading, in which all
 * findings end up.
 */
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/texts/TermCheck.h"
#include "game/data/configuration/QuestsConfigs.h"
#include "game/inventory/InventoryDataHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/ShopConfigs.h"
#include "game/shop/ShopWindows.h"
#include "game/shop/offers/OffersConfig.h"
#include "game/shop/tiles/ProductContentHandlers.h"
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
    // A config read for checking: the record to work with, and the place in the JSON to which a
    // complaint can be pinned.
    template <class Record>
    struct Config
    {
        Config(JsonReading& reading, const std::string& name)
        {
            // Errors of parsing and reading land in own and are dropped with it, while root is
            // tied to reading, so that complaints made through it reach the result.
            JsonReading own;
            own.source = "resources/RemoteConfigs/" + name + ".json: ";
            std::ifstream file(Assets::GetRoot() / "resources/RemoteConfigs" / (name + ".json"));
            const std::string text(std::istreambuf_iterator<char>(file), {});
            document = JsonDocument::Parse(text, own);
            // Without a document root stays empty and the record keeps its defaults. Complain uses
            // root and the list without a test, so it may be called only for entries that were
            // really read.
            if (document.IsEmpty())
                return;
            root = document.Root(reading);
            Records::Read(document.Root(own), record); // what is wrong with it was told when it was checked
        }
        const Record* operator->() const { return &record; }
        void Complain(const char* list, std::size_t index, const std::string& what) const
        {
            root->Member(list)->At(index).Report(what);
        }
        JsonDocument document;
        std::optional<JsonIn> root;
        Record record{};
    };

    // Members are initialised in the order of their declaration, so reading has to stay first: the
    // configs below use it. Building a Sales loads all that the checks share, SkinsCollections
    // too.
    struct Sales
    {
        JsonReading& reading;
        Config<ProductCatalogConcreteV2> catalogue{reading, "ProductCatalogConcreteV2"};
        Config<ShopItemsConfig> shop{reading, "ShopItemsConfig"};
        Config<OffersConfig> offers{reading, "OffersConfig"};
        Config<CitySkinConfig> city{reading, "CitySkinConfig"};
        Config<SkinboxConfig> boxes{reading, "SkinboxConfig"};
        Config<QuestsConfigs> quests{reading, "QuestsConfigs"};
        std::shared_ptr<SkinsCollections> skins = Assets::Load<SkinsCollections>("SkinsCollections");

        // The first product with this id, or null. The pointer goes into the catalogue and is good
        // only as long as this Sales lives.
        const ProductConcrete* Find(const std::string& id) const
        {
            for (const ProductConcrete& each : catalogue->products)
                if (each.id == id)
                    return &each;
            return nullptr;
        }
        // Skins and house skins are looked up by name, because IsPossible doesn't look at which
        // there are. For all other payouts its answer is enough, and being static it needs no
        // PayoutProvider with all its holders.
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
            // Each tier counts with its dearest skin, weighted by its chance: weights 70, 25 and 5
            // with top prices 10, 40 and 200 give 7 + 10 + 10 = 27. A tier without skins adds 0.
            const TiersDropCounter& weights = boxes->tiersDropCounterDistribution;
            const int weightOf[] = {weights.tier1, weights.tier2, weights.tier3};
            float worth = 0;
            for (int tier = 0; tier < 3; ++tier)
            {
                int most = 0;
                // The rarities 0, 1 and 2 are matched with tier1, tier2 and tier3, so the order of
                // weightOf must follow the enum.
                for (const auto& skin : skins->GetDefaultCollection().skins)
                    if (int(skin->Rarity()) == tier)
                        most = std::max(most, skin->SellPrice());
                worth += float(most * weightOf[tier]) / float(weights.tier1 + weights.tier2 + weights.tier3);
            }
            return worth;
        }
        // What it costs to buy each part of a product alone; 0: not every part is sold so.
        float PriceOfParts(const ProductConcrete& product) const
        {
            float price = 0;
            for (const ProductPayout& part : product.payouts)
            {
                // Only a product for apples, without a discount and with this single payout, gives
                // a price to compare with. If there are several, the first in the catalogue is
                // taken.
                const auto single = std::find_if(catalogue->products.begin(), catalogue->products.end(),
                    [&](const ProductConcrete& each)
                    {
                        return each.saleType == SaleType::Apples && each.discount == 0 && each.payouts.size() == 1
                            && each.payouts[0].id == part.id && each.payouts[0].name == part.name;
                    });
                // One part without such a product makes the sum useless, so the whole answer is 0
                // and CheckProducts leaves out the comparison.
                if (single == catalogue->products.end())
                    return 0;
                // Scaled to the wanted number: 3 of what is sold as 2 for 100 cost 150. A count
                // below 1 is taken as one piece on both sides, which also rules out a division by
                // zero.
                price += float(single->price * std::max(1, part.count)) / float(std::max(1, single->payouts[0].count));
            }
            return price;
        }
        void CheckProducts() const
        {
            for (std::size_t i = 0; i < catalogue->products.size(); ++i)
            {
                const ProductConcrete& product = catalogue->products[i];
                const auto complain = [&](const std::string& what)
                { catalogue.Complain("products", i, "(" + product.id + ") " + what); };
                // What a buyer who has all skins gets back in apples: apples count in full, boxes
                // with BoxWorth, and other payouts as nothing.
                float returned = 0;
                for (const ProductPayout& payout : product.payouts)
                {
                    if (!IsCredited(payout))
                        complain("pays out what nobody credits: " + payout.name);
                    returned += payout.id == PayoutId::GoldenApple ? float(payout.count)
                        : payout.id == PayoutId::SkinBox           ? float(payout.count) * BoxWorth()
                                                                   : 0;
                }
                if (product.payouts.empty())
                    complain("gives nothing");
                // Such a product could be bought over and over for a profit. Breaking even is
                // accepted.
                if (product.saleType == SaleType::Apples && returned > float(product.price))
                    complain("gives back more apples than it costs");
                const float parts = PriceOfParts(product);
                // A price of 300 for parts worth 400 gives 100 * (1 - 0.75) = 25. The result is
                // negative when the bundle is dearer than its parts, and then no claimed discount
                // can match it.
                const long saved = parts == 0 ? 0 : std::lround(100 * (1 - float(product.price) / parts));
                if (product.discount > 0 && parts > 0 && saved != product.discount)
                    complain("claims a discount of " + std::to_string(product.discount) + " %, but saves "
                        + std::to_string(saved) + " % on its parts");
            }
        }
        void CheckRewards() const
        {
            for (std::size_t i = 0; i < quests->questRewards.size(); ++i)
            {
                const QuestRewardData& reward = quests->questRewards[i];
                // The quest must be known to the view data, and the payouts below pass the same
                // test as those of the products.
                if (!QuestViewDataBase::Instance().Contains(reward.questId))
                    quests.Complain("questRewards", i,
                        "rewards quest " + std::to_string(reward.questId) + ", which the view data doesn't know");
                for (const ProductPayout& payout : reward.payouts)
                    if (!IsCredited(payout))
                        quests.Complain("questRewards", i, "pays out what nobody credits: " + payout.name);
            }
        }
        static bool HasOwnWindow(const ProductConcrete* product) // no page of the shop frees of adverts
        {
            return product != nullptr && product->TryGetFirstPayout(PayoutId::DisableAds) != nullptr;
        }
        static bool HasPicture(const ShopItemConfig& item)
        {
            return item.view.view.starts_with("SpecialTool") // shows all that it gives
                || std::any_of(item.contents.begin(), item.contents.end(),
                    [](const ProductContentContainer& each)
                    {
                        // An image counts only if its sprite exists, while a RidazizuSkin counts
                        // by its type alone.
                        return each.type == ProductContentType::RidazizuSkin
                            || (each.type == ProductContentType::Image && Assets::Has<Sprite>(each.data.data));
                    });
        }
        static std::string NameMissing(const std::string& view) // a template; empty: the usual one
        {
            // An empty answer means that there is nothing to complain about; that goes for an
            // empty name as well.
            return view.empty() || Assets::Has<Template>(view)
                ? std::string()
                : "finds no template \"" + view + "\"" + Records::Suggest(view, Assets::List<Template>());
        }
        void CheckTiles() const
        {
            for (std::size_t i = 0; i < shop->items.size(); ++i)
            {
                const ShopItemConfig& item = shop->items[i];
                // Ignores an empty text, which lets the answers of NameMissing and
                // CheckRedirection go in without a test.
                const auto complain = [&](const std::string& what)
                {
                    if (!what.empty())
                        shop.Complain("items", i, "(" + item.id + ") " + what);
                };
                // An empty storeId is no fault. Such a tile has no window of its own, so it still
                // needs a picture and a page.
                if (!item.storeId.empty() && Find(item.storeId) == nullptr)
                    complain("has no product " + item.storeId);
                const bool hasTile = !HasOwnWindow(Find(item.storeId));
                if (hasTile && !HasPicture(item))
                    complain("has no picture");
                // This finds tiles that no page lists; CheckPages looks the other way, for listed
                // ids that have no tile.
                if (hasTile
                    && std::none_of(shop->pages.begin(), shop->pages.end(),
                        [&](const ShopPageData& page)
                        { return std::find(page.items.begin(), page.items.end(), item.id) != page.items.end(); }))
                    complain("is on no page");
                // Checked at the title's own place in the JSON, so that a complaint points there
                // and not at the whole tile.
                if (!item.title.empty())
                    Localisation::CheckTerm(*shop.root->Member("items")->At(i).Member("title"), item.title);
                complain(NameMissing(item.view.view));
                complain(NameMissing(item.button.view));
                for (const ProductContentContainer& each : item.contents)
                {
                    complain(NameMissing(each.data.view));
                    if (each.type == ProductContentType::RedirectButton)
                        complain(CheckRedirection(each.data.data));
                }
            }
        }
        static std::string CheckRedirection(const std::string& text)
        {
            // The text has to be readable as RedirectButtonData before its target can be judged;
            // of several reading problems the first is told.
            RedirectButtonData target;
            if (const auto problems = Records::FromText(text, target); !problems.empty())
                return "has a button that leads nowhere: " + problems.front();
            return ShopWindows::CanLeadTo(target.windowType)
                ? std::string()
                : "has a button to " + ToString(target.windowType) + ", which the shop may not open";
        }
        void CheckPages() const
        {
            for (std::size_t i = 0; i < shop->pages.size(); ++i)
            {
                const ShopPageData& page = shop->pages[i];
                Localisation::CheckTerm(shop.root->Member("pages")->At(i), page.key);
                // A page may do without an icon, but a name that is given must find its sprite.
                if (!page.iconName.empty() && !Assets::Has<Sprite>(page.iconName))
                    shop.Complain("pages", i,
                        "finds no sprite \"" + page.iconName + "\""
                            + Records::Suggest(page.iconName, Assets::List<Sprite>()));
                if (const std::string missing = NameMissing(page.infoButtonName); !missing.empty())
                    shop.Complain("pages", i, missing);
                for (const std::string& id : page.items)
                    if (std::none_of(shop->items.begin(), shop->items.end(),
                            [&](const ShopItemConfig& item) { return item.id == id; }))
                        shop.Complain("pages", i, "has no tile " + id);
            }
        }
        void CheckOffers() const
        {
            for (std::size_t i = 0; i < offers->offers.size(); ++i)
            {
                const OfferConfig& offer = offers->offers[i];
                const std::string& id = offer.productId;
                const auto complain
                    = [&](const std::string& what) { offers.Complain("offers", i, "(" + id + ") " + what); };
                // A double offer needs two products, its own and the one in relatedShopItemId, and
                // both are looked up in the catalogue. It is the only kind that may lack a popup
                // template.
                const bool isDouble = offer.customWindowType == WindowType::DoubleOfferPopup;
                if (Find(id) == nullptr || (isDouble && Find(offer.relatedShopItemId) == nullptr))
                    complain("lacks a product");
                if (!isDouble && !Assets::Has<Template>(offer.popupPrefabName))
                {
                    // The complaint points at popupPrefabName itself, or at the whole offer if the
                    // JSON leaves that member out.
                    const JsonIn place = offers.root->Member("offers")->At(i);
                    place.Member("popupPrefabName")
                        .value_or(place)
                        .Report("finds no template \"" + offer.popupPrefabName + "\""
                            + Records::Suggest(offer.popupPrefabName, Assets::List<Template>()));
                }
                if (std::none_of(offers->levels.begin(), offers->levels.end(),
                        [&](const OfferLevel& level)
                        { return std::count(level.productIds.begin(), level.productIds.end(), id) > 0; }))
                    complain("is in no level");
                // The search goes on after a hit, because a double offer must be held against each
                // place that lists it, not just the first.
                bool hasPlace = false;
                for (const auto& [name, place] : offers->places)
                    for (const OfferWeight& each : place.availableProducts)
                        if (each.Key == id)
                        {
                            hasPlace = true;
                            if (isDouble && name == Records::EnumToText(OfferPlaces::LoadingScreen))
                                complain("would be hidden by the loading screen");
                        }
                if (!hasPlace)
                    complain("comes nowhere");
            }
        }
        void CheckSkins() const
        {
            const auto data = Assets::Load<SkinsControllerData>("SkinsControllerData");
            for (const std::shared_ptr<Skin>& skin : skins->GetAllSkins())
            {
                // Skins come from files of their own that no Config here covers, so the path is
                // written out instead of going through Complain.
                const auto complain = [&](const std::string& what)
                { reading.problems.push_back("settings/skins/" + skin->Id() + ".json: " + what); };
                if (!Assets::Has<Template>(skin->Id()) || !Assets::Has<Sprite>(skin->Id()))
                    complain("has no model or no picture");
                // The default skin has a field of its own in the data, so it may be absent from
                // the list.
                if (skin != data->defaultSkin
                    && std::find(data->skins.begin(), data->skins.end(), skin) == data->skins.end())
                    complain("is missing in SkinsControllerData");
            }
            // This is the collection by which BoxWorth values a box; a skin with any attribute set
            // has no place in it.
            for (const std::shared_ptr<Skin>& skin : skins->GetDefaultCollection().skins)
                if (skin->attributes != SkinsAttributes::None)
                    reading.problems.push_back(
                        "settings/skincollections/SkinsCollections.json: no box may hold " + skin->Id());
        }
        void CheckCity() const
        {
            for (std::size_t i = 0; i < city->quarters.size(); ++i)
                for (const CategoryConfig& category : city->quarters[i].categories)
                {
                    // Default must be among the bundles of each category, and it is also the one
                    // bundle that needs no product.
                    if (std::count(category.bundleIds.begin(), category.bundleIds.end(), BundleId::Default) == 0)
                        city.Complain("quarters", i, "has a place without Default");
                    // The id of the product is put together from quarter, category and bundle, so
                    // a change to one of them needs the matching change in the catalogue.
                    for (const BundleId bundle : category.bundleIds)
                        if (const std::string id
                            = IdParser::ProductName(city->quarters[i].quarterId, category.categoryId, bundle);
                            bundle != BundleId::Default && Find(id) == nullptr)
                            city.Complain("quarters", i, "has " + id + ", which nothing sells");
                }
        }
    };

    // Look adds to it scene by scene and Conclude empties it; it is all that the two share.
    std::vector<std::string> solidPieces;
    void Look(const Scene& scene)
    {
        const std::string& name = scene.GetName();
        // City pieces are told by their name alone: Cs1-2 would be looked at, Cs1 wouldn't, as it
        // has no hyphen.
        if (!name.starts_with("Cs") || name.find('-') == name.npos)
            return;
        // One solid collider is enough, and returning at once keeps a scene from being listed
        // several times. Triggers stop nobody, so they are accepted.
        for (const Collider* collider : scene.FindAll<Collider>(true))
            if (!collider->IsTrigger())
                return solidPieces.push_back(name);
    }
    void Conclude(JsonReading& reading)
    {
        // The exchange leaves the list empty, so a further run doesn't repeat these names.
        for (const std::string& name : std::exchange(solidPieces, {}))
            reading.problems.push_back(
                "templates/skins/city/" + name + ".json: a piece that comes and goes may stop nobody");
        // Has to come before Sales is built, as that loads SkinsCollections and its checks use it
        // without a null test. Solid pieces are reported in either case.
        if (!Assets::Has<SkinsCollections>("SkinsCollections"))
            return; // other content than the game's
        const Sales sales{reading};
        sales.CheckProducts();
        sales.CheckTiles();
        sales.CheckPages();
        sales.CheckRewards();
        sales.CheckOffers();
        sales.CheckSkins();
        sales.CheckCity();
    }
    // The initialiser is what counts: it registers both functions during static initialisation.
    const bool isChecked = ContentCheck::AddOverview(&Look, &Conclude);
}
