#include "game/skins/HouseSkins.h"

#include "engine/texts/Localisation.h"
#include "game/core/constants/Const.h"
#include "game/data/FindOrAdd.h"
#include "game/skins/city/CitySkinDataHolder.h"

REGISTER_ASSET(HouseSkinSettingsSO, "settings/houseskins")

namespace
{
    using Ids = std::vector<std::string>;

    bool Contains(const Ids& ids, const std::string& id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }
    void AddOnce(Ids& ids, const std::string& id)
    {
        if (!id.empty() && !Contains(ids, id))
            ids.push_back(id);
    }
}

bool HouseSkinSettingsSO::IsSkinIdExist(const std::string& id) const
{
    return std::any_of(HouseSkinDatas.begin(), HouseSkinDatas.end(), [&](const auto& each) { return each.id == id; });
}

HouseSkinData HouseSkinSettingsSO::GetSkinById(const std::string& id) const
{
    const auto found
        = std::find_if(HouseSkinDatas.begin(), HouseSkinDatas.end(), [&](const auto& each) { return each.id == id; });
    return found == HouseSkinDatas.end() ? HouseSkinData() : *found;
}

std::optional<BundleId> HouseSkinIds::BundleOf(const std::string& houseSkinId)
{
    static const std::map<std::string, BundleId> bundles = {{"SKIN_DEFAULT", BundleId::Default},
        {"skin_house_Circuse", BundleId::Circus}, {"skin_house_Gingerbread", BundleId::Gingerbread},
        {"skin_house_summer", BundleId::Summer}, {"skin_house_winter", BundleId::Winter},
        {"skin_house_chinese", BundleId::Chinese}, {"skin_house_easter", BundleId::Ester},
        {"skin_house_spring", BundleId::Spring}, {"skin_house_indian", BundleId::Indian}};
    const auto found = bundles.find(houseSkinId);
    return found == bundles.end() ? std::nullopt : std::optional(found->second);
}

std::string HouseSkinIds::NoticeOfSavedGame(const std::string& houseSkinId, const std::string& lastLevel1)
{
    const bool isBlockHouse = houseSkinId == Const::SKIN_DEFAULT_minecraft;
    if (lastLevel1 != (isBlockHouse ? Scenes::Level1 : Scenes::Level1Minecraft))
        return {};
    const std::string wanted = Localisation::Get(isBlockHouse ? "HOUSE_SKIN_ANY_OTHER" : Const::SKIN_DEFAULT_minecraft);
    return Localisation::Format(Localisation::Get("HOUSE_SKIN_SAVED_GAME"), {wanted});
}

HouseSkinSaveData HouseSkinSavesHolder::CreateDefault() const
{
    HouseSkinSaveData data;
    data.equippedSkinId = SkinDefault;
    data.boughSkinId = {SkinDefault};
    return data;
}

void HouseSkinSavesHolder::Inject(CitySkinDataHolder& citySkinDataHolder)
{
    _citySkinDataHolder = &citySkinDataHolder;
    HouseSkinSaveData& data = Data();
    if (data.equippedSkinId.empty()) // saved before there was a choice
        data.equippedSkinId = SkinDefault;
    AddOnce(data.boughSkinId, SkinDefault);
    if (std::exchange(data.seenSKinsInitialized, true))
        return;
    data.seenSkinIds = data.notificationSeenSkinIds = Ids();
    MarkOwned(&HouseSkinSaveData::seenSkinIds);
    MarkOwned(&HouseSkinSaveData::notificationSeenSkinIds);
}

void HouseSkinSavesHolder::MarkOwned(std::optional<Ids> HouseSkinSaveData::*seen)
{
    HouseSkinSaveData& data = Data();
    Ids ids = (data.*seen).value_or(Ids());
    for (const std::string& id : data.boughSkinId)
        AddOnce(ids, id);
    AddOnce(ids, data.equippedSkinId);
    AddOnce(ids, SkinDefault);
    data.*seen = std::move(ids);
}

void HouseSkinSavesHolder::SetEquippedSkin(const std::string& id)
{
    const std::string chosen = id; // it may be the saved one's own text
    if (chosen == Data().equippedSkinId)
        return;
    if (chosen != Const::SKIN_DEFAULT_minecraft)
        for (const Quarter& quarter : std::vector(_citySkinDataHolder->Data().quarters))
            if (quarter.quarterId == QuarterId::Ridazizu)
                for (const Category& category : quarter.categories)
                    _citySkinDataHolder->Set(quarter.quarterId, category.categoryId, BundleId::None);
    Data().equippedSkinId = chosen;
    OnEquippedSkinUpdate.Raise();
}

void HouseSkinSavesHolder::UnlockSkin(const std::string& id, const std::string& source)
{
    HouseSkinSaveData& data = Data();
    data.boughSkinId.push_back(id);
    AddOnce(FindOrAdd(data.sourceOfReceiptSkins, &HouseSkinSourceOfReceiptSaveData::id, id).sourceOfReceipt, source);
}

bool HouseSkinSavesHolder::IsSkinBought(const std::string& id) { return Contains(Data().boughSkinId, id); }

bool HouseSkinSavesHolder::HasHouseOf(BundleId bundle)
{
    const Ids& houses = Data().boughSkinId;
    return std::any_of(
        houses.begin(), houses.end(), [=](const std::string& id) { return HouseSkinIds::BundleOf(id) == bundle; });
}

void HouseSkinSavesHolder::SetSeenState(const std::string& id)
{
    Ids ids = Data().seenSkinIds.value_or(Ids());
    AddOnce(ids, id);
    Data().seenSkinIds = std::move(ids);
}
bool HouseSkinSavesHolder::GetSeenState(const std::string& id)
{
    return Contains(Data().seenSkinIds.value_or(Ids()), id);
}
bool HouseSkinSavesHolder::GetNotificationSeenState(const std::string& id)
{
    return Contains(Data().notificationSeenSkinIds.value_or(Ids()), id);
}
void HouseSkinSavesHolder::SetSeenSkins() { MarkOwned(&HouseSkinSaveData::seenSkinIds); }
void HouseSkinSavesHolder::SetSeenNotificationSkins() { MarkOwned(&HouseSkinSaveData::notificationSeenSkinIds); }
