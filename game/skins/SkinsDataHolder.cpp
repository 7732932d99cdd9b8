#include "game/skins/SkinsDataHolder.h"

namespace
{
    bool Contains(const std::optional<std::vector<std::string>>& ids, const std::string& id)
    {
        return ids.has_value() && std::find(ids->begin(), ids->end(), id) != ids->end();
    }
}

void SkinsData::SetSkinsContainers(const std::vector<std::shared_ptr<Skin>>& skins)
{
    std::vector<SkinContainer> containers;
    for (const std::shared_ptr<Skin>& skin : skins)
        if (skin != nullptr)
            containers.push_back({skin->Id(), skin->State(), skin->SourceOfReceipt});
    for (SkinContainer& old : skinContainers)
        if (std::none_of(containers.begin(), containers.end(), [&](const auto& each) { return each.id == old.id; }))
            containers.push_back(std::move(old));
    skinContainers = std::move(containers);
}

SkinContainer SkinsData::GetData(const Skin& skin) const
{
    for (const SkinContainer& each : skinContainers)
        if (each.id == skin.Id())
            return each;
    return {skin.Id(), skin.Rarity() == SkinRarity::DEFAULT ? SkinState::UNLOCKED : SkinState::LOCKED, {}};
}

void SkinsDataHolder::Inject(SkinsControllerData& skinsControllerData)
{
    _skinsControllerData = &skinsControllerData;
    SkinsData& data = Data();
    if (std::exchange(data.seenSkinsInitialized, true))
        return;
    data.seenSkinIds = data.notificationSeenSkinIds = std::vector<std::string>();
    MarkOwned(&SkinsData::seenSkinIds);
    MarkOwned(&SkinsData::notificationSeenSkinIds);
    Save();
}

bool SkinsDataHolder::MarkOwned(Ids SkinsData::*seen)
{
    SkinsData& data = Data();
    Ids& ids = data.*seen;
    if (!ids.has_value())
        ids.emplace();
    const std::size_t before = ids->size();
    for (const std::shared_ptr<Skin>& skin : _skinsControllerData->skins)
        if (skin != nullptr && data.GetData(*skin).state != SkinState::LOCKED && !Contains(ids, skin->Id()))
            ids->push_back(skin->Id());
    return ids->size() > before;
}

bool SkinsDataHolder::GetSeenState(const std::string& id) { return Contains(Data().seenSkinIds, id); }
bool SkinsDataHolder::GetNotificationSeenState(const std::string& id)
{
    return Contains(Data().notificationSeenSkinIds, id);
}

void SkinsDataHolder::SetSeenState(const std::string& id)
{
    if (GetSeenState(id))
        return;
    SkinsData& data = Data();
    if (!data.seenSkinIds.has_value())
        data.seenSkinIds.emplace();
    data.seenSkinIds->push_back(id);
    Save();
}

void SkinsDataHolder::SetSeenSkins()
{
    if (MarkOwned(&SkinsData::seenSkinIds))
        Save();
}

void SkinsDataHolder::SetSeenNotificationSkins()
{
    if (MarkOwned(&SkinsData::notificationSeenSkinIds))
        Save();
}
