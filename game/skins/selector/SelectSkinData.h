#pragma once

#include "game/core/constants/SkinRarity.h"
#include "game/shop/IStoreProvider.h"

class HouseSkinSavesHolder;
class HouseSkinSettingsSO;
class SkinsCollections;
class SkinsController;
class SkinsControllerData;
class SkinsDataHolder;
struct HouseSkinCatalogConfig;

enum class SelectSkinAttribute
{
    Default = 0,
    Locked = 1, // not his
    IsNew = 2, // his, and not looked at yet
    IsEquipped = 4,
    IsFocused = 8, // in the preview
    IsEvent = 16
};

enum class SkinRarityFilter
{
    All = 0,
    Common = 1,
    Rare = 2,
    Epic = 4
};

enum class SelectSkinTab
{
    HouseSkin = 0,
    NeighbourSkin = 1
};

// One skin in a catalogue, of the hunter or of his house. Lists and cells share it.
struct SelectSkinData
{
    std::string Id, Icon;
    SkinRarity Rarity = SkinRarity::UNCOMMON;
    int SelectSkinAttribute = 0;
    IStoreProvider::Product Product; // null: not for sale
};
using SelectSkinPointer = std::shared_ptr<SelectSkinData>;
using SelectSkinList = std::vector<SelectSkinPointer>;

namespace SelectSkinDataHelper
{
    bool HasAttribute(const SelectSkinData& data, SelectSkinAttribute attribute);
    void SetAttribute(SelectSkinData& data, SelectSkinAttribute attribute, bool state);
}

namespace SelectSkinDataProvider
{
    inline const std::string SkinDefault = "SKIN_DEFAULT", RidazizuSkinDefault = "RIDAZIZU_SKIN_DEFAULT";

    // The rarest first. What is neither his nor for sale isn't listed.
    SelectSkinList GetHouseSelectSkinData(const HouseSkinCatalogConfig& config, const HouseSkinSettingsSO& settings,
        HouseSkinSavesHolder& savesHolder, const IStoreProvider& store);
    SelectSkinList GetNeighbourSelectSkinData(
        const SkinsControllerData& skins, SkinsDataHolder& dataHolder, const IStoreProvider& store);
    SelectSkinList FilterSelectSkinData(const SelectSkinList& list, SkinRarityFilter filter);

    // For the dots on the menu's buttons: he has one that he hasn't been told of.
    bool HasNewHouseSkins(HouseSkinSavesHolder& savesHolder);
    bool HasNewNeighbourSkins(const SkinsControllerData& skins, SkinsDataHolder& dataHolder);
}

namespace SelectSkinDataInteractionHelper
{
    // In the block house the hunter wears the block figure and nothing else.
    bool IsGameModeBlocksNeighbourSkinChange();
    void CheckGameModeBlocksNeighbourSkinChange(const std::string& equippedHouseSkin);

    void InitializeFocus(SelectSkinList& list); // on the equipped one, or the first
    void FocusSelectSkinData(const SelectSkinData& data, SelectSkinList& list);
    void FocusId(const std::string& id, SelectSkinList& list); // nothing happens without it
    SelectSkinPointer GetFocusedSelectSkinData(const SelectSkinList& list); // null: none

    void SetHouseSkinSeen(SelectSkinData& data, HouseSkinSavesHolder& savesHolder);
    void SetNeighbourSkinSeen(SelectSkinData& data, SkinsDataHolder& dataHolder);
    void ChangeHouseSkin(SelectSkinData& data, SelectSkinList& list, HouseSkinSavesHolder& savesHolder);
    void ChangeNeighbourSkin(
        SelectSkinData& data, SelectSkinList& list, const SkinsCollections& collections, SkinsController& controller);

    // Whether its product gives this skin; else it isn't bought, and the log tells why. A product that sells several
    // skins is told which one is meant.
    bool Prepare(IStoreProvider& store, const std::string& productId, PayoutId kind, const std::string& skinId);
}
