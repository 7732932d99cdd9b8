/*
 * Holds the shared lists and maps that need building at start-up, and the lookups that turn a name
 * or an enum value into a number. Navigation areas are asked for on the first call and then
 * remembered, while the noise levels come from fixed tables indexed by the enum.
 */
#include "game/core/constants/Const.h"

#include "engine/navigation/Navigation.h"
#include "game/inventory/Item.h"

const std::vector<std::pair<std::string, std::string>> Const::Languages = {{"English", "English"},
    {"Russian", "Русский"}, {"Turkish", "Türkçe"}, {"Spanish", "Español"}, {"Portuguese", "Português"},
    {"Italian", "Italiano"}, {"French (France)", "Français"}, {"German", "Deutsch"}, {"Chinese (Simplified)", "中文"},
    {"Ukrainian", "Українська"}, {"Japanese", "日本語"}, {"Czech", "Česky"}, {"Danish", "Dansk"}, {"Finnish", "Suomi"},
    {"Indonesian", "Bahasa Indonesia"}, {"Korean", "한국어"}, {"Norwegian", "Norsk"}, {"Dutch", "Nederlands"},
    {"Polish", "Polski"}, {"Swedish", "Svenska"}, {"Arabic", "العربية"}, {"Vietnamese", "Tiếng Việt"}};

const std::vector<std::string> Const::PreloadSprites
    = {"InventoryItemIcon", "CitySkinIcons", "UISprites", "RidazizuSkinIcon"};
const std::vector<std::string> Const::PreloadTemplates = {"CommonTemplates", "ShopUI"};
// Contains all names of the two lists above, plus RidazizuSkinTemplate and RidazizuSkinAnimator: 4
// + 2 + 2 = 8.
const std::vector<std::string> Const::PreloadBundles = {"CommonTemplates", "InventoryItemIcon", "ShopUI",
    "CitySkinIcons", "UISprites", "RidazizuSkinTemplate", "RidazizuSkinIcon", "RidazizuSkinAnimator"};
const std::map<std::string, std::string> Const::LocalizationFontAssetMap = {{"ar", "Fonts/ar_main"},
    {"zh-CN", "Fonts/cn_main"}, {"ja", "Fonts/ja_main"}, {"ko", "Fonts/ko_main"}, {"vi", "Fonts/vi_main"}};

const std::map<HouseSkinCatalogPages, std::string> Const::HouseSkinCatalogPagesKeys
    = {{HouseSkinCatalogPages::None, "None"}, {HouseSkinCatalogPages::Modes, "HouseSkinCatalog_Modes"},
        {HouseSkinCatalogPages::Offers, "HouseSkinCatalog_Offers"}, {HouseSkinCatalogPages::Skins, "BUTTON_SKINS"}};
// None has no entry here or in the next map, unlike in the keys above.
const std::map<HouseSkinCatalogPages, std::string> Const::HouseSkinCatalogItemsByType
    = {{HouseSkinCatalogPages::Modes, "HouseSkinCatalogItemModeView"},
        {HouseSkinCatalogPages::Offers, "HouseSkinCatalogItemOfferView"},
        {HouseSkinCatalogPages::Skins, "HouseSkinCatalogItemSkinView"}};
const std::map<HouseSkinCatalogPages, std::string> Const::HouseSkinCatalogItemsButtonByType
    = {{HouseSkinCatalogPages::Modes, "BuyButtonHouseMode"}, {HouseSkinCatalogPages::Offers, "BuyButtonHouseOffer"},
        {HouseSkinCatalogPages::Skins, "BuyButtonHouseSkin"}};

std::vector<InventoryType> Const::DefaultInventoryTypes() { return {InventoryType::Belt, InventoryType::Backpack}; }

int Const::SWIM_NAVIGATION_AREA()
{
    // A failed lookup is remembered too, so the areas must be known before the first call.
    static const int area = Navigation::FindArea("Swim");
    return area;
}

int Const::ELEVATOR_NAVIGATION_AREA()
{
    static const int area = Navigation::FindArea("Elevator");
    return area;
}

int Const::SWIM_NAVIGATION_MASK()
{
    const int area = SWIM_NAVIGATION_AREA();
    // Area 3 gives 1 << 3 = 8; a negative area, which must not be shifted by, gives the empty
    // mask.
    return area < 0 ? 0 : 1 << area;
}

int Const::NoiseSourceLevels(NoiseSource source)
{
    // Twelve entries in the order of the enum's values, so source must lie in 0 to 11; value 2
    // gives 2 here and 4 in the minigame's table.
    static constexpr int levels[] = {1, 0, 2, 3, 3, 3, 3, 3, 1, 2, 3, 3};
    return levels[int(source)];
}

int Const::MinigameFindItemNoiseSourceLevels(NoiseSource source)
{
    static constexpr int levels[] = {2, 1, 4, 6, 6, 6, 6, 6, 1, 2, 3, 6};
    return levels[int(source)];
}
