#pragma once

#include "engine/scene/Assets.h"
#include "game/core/constants/SkinRarity.h"
#include "game/data/DataHolder.h"
#include "game/skins/SkinsAttributes.h"

class CitySkinDataHolder;
enum class BundleId;

// Which look the neighbour's house has; a mode may bring a level variant of its own.
enum class HouseSkinMode
{
    Default = 0,
    Minecraft = 1
};
BOOST_DESCRIBE_ENUM(HouseSkinMode, Default, Minecraft)

struct HouseSkinData
{
    std::string id; // also of its name's term, its picture and its product
    HouseSkinMode mode = HouseSkinMode::Default;
    SkinsAttributes attributes = SkinsAttributes::None;
    SkinRarity skinRarity = SkinRarity::UNCOMMON;
    int sellPrice = 0; // golden apples for a second one
    std::string customTitleKey; // instead of the id, where it was sold
};
BOOST_DESCRIBE_STRUCT(HouseSkinData, (), (id, mode, attributes, skinRarity, sellPrice, customTitleKey))

class HouseSkinSettingsSO : public Asset
{
public:
    HouseSkinData GetSkinById(const std::string& id) const; // a default one when none matches
    bool IsSkinIdExist(const std::string& id) const;
    const std::vector<HouseSkinData>& Skins() const { return HouseSkinDatas; }

private:
    std::vector<HouseSkinData> HouseSkinDatas;
    BOOST_DESCRIBE_CLASS(HouseSkinSettingsSO, (), (), (), (HouseSkinDatas))
};

namespace HouseSkinIds
{
    std::optional<BundleId> BundleOf(const std::string& houseSkinId); // what it brings to the neighbour's quarter
    // A saved game goes on only in the house that it was played in. Tells which one it wants; empty: this one.
    std::string NoticeOfSavedGame(const std::string& houseSkinId, const std::string& lastLevel1);
}

struct HouseSkinSourceOfReceiptSaveData
{
    std::string id;
    std::vector<std::string> sourceOfReceipt;
    bool operator==(const HouseSkinSourceOfReceiptSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinSourceOfReceiptSaveData, (), (id, sourceOfReceipt))

struct HouseSkinSaveData
{
    std::string equippedSkinId;
    std::vector<std::string> boughSkinId;
    std::optional<std::vector<std::string>> seenSkinIds, notificationSeenSkinIds;
    bool seenSKinsInitialized = false;
    std::vector<HouseSkinSourceOfReceiptSaveData> sourceOfReceiptSkins;
    bool operator==(const HouseSkinSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinSaveData, (),
    (equippedSkinId, boughSkinId, seenSkinIds, notificationSeenSkinIds, seenSKinsInitialized, sourceOfReceiptSkins))

// The house skins that he has, for the whole run, and the one that the neighbour's house wears from the next level on.
class HouseSkinSavesHolder : public Extends<DataHolder<HouseSkinSaveData>>
{
public:
    inline static const std::string SkinDefault = "SKIN_DEFAULT"; // everybody's

    using Extends::Extends;
    void Inject(CitySkinDataHolder& citySkinDataHolder);

    const std::string& EquippedSkin() { return Data().equippedSkinId; }
    // Takes off what he chose for the neighbour's quarter, except for the block house: the next level fills it anew.
    void SetEquippedSkin(const std::string& id);
    void UnlockSkin(const std::string& id, const std::string& source);
    bool IsSkinBought(const std::string& id);
    bool HasHouseOf(BundleId bundle);

    void SetSeenState(const std::string& id);
    bool GetSeenState(const std::string& id);
    bool GetNotificationSeenState(const std::string& id);
    void SetSeenSkins(); // all that he has
    void SetSeenNotificationSkins();

    Signal<> OnEquippedSkinUpdate;

protected:
    HouseSkinSaveData CreateDefault() const override;

private:
    void MarkOwned(std::optional<std::vector<std::string>> HouseSkinSaveData::*seen);
    CitySkinDataHolder* _citySkinDataHolder = nullptr;
};
