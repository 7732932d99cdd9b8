#include "game/skins/SkinboxOpenController.h"

#include "engine/base/Random.h"
#include "game/core/helpers/Utilities.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/skins/SkinsDataHolder.h"

namespace
{
    using Weights = std::array<int, 3>;

    // Only what the pool has can be drawn.
    Weights Within(const SkinsCollections::Pool& pool, Weights weights)
    {
        for (std::size_t tier = 0; tier < weights.size(); ++tier)
            if (std::none_of(pool.begin(), pool.end(),
                    [&](const auto& each) { return each.first->Rarity() == SkinRarity(tier); }))
                weights[tier] = 0;
        return weights;
    }

    bool HasAny(const Weights& weights)
    {
        return std::any_of(weights.begin(), weights.end(), [](int w) { return w > 0; });
    }

    const SkinsCollections::Pool::value_type& Pick(const SkinsCollections::Pool& pool, const Weights& weights)
    {
        const auto tier = SkinRarity(Utilities::WeightedRandom({weights.begin(), weights.end()}));
        std::vector<const SkinsCollections::Pool::value_type*> candidates;
        for (const auto& each : pool)
            if (each.first->Rarity() == tier)
                candidates.push_back(&each);
        return *candidates.at(std::size_t(Random::Range(0, int(candidates.size()))));
    }
}

SkinboxOpenController::SkinboxOpenController(GameScripts::Configs::IConfigHolder& configHolder,
    ::SkinsCollections& skinsCollections, SkinboxesDataHolder& skinboxesDataHolder)
    : _configHolder(configHolder)
    , _skinsCollections(skinsCollections)
    , _skinboxesDataHolder(skinboxesDataHolder)
{
}

Weights SkinboxOpenController::BaseWeights() const
{
    const TiersDropCounter weights = _configHolder.SkinboxConfig().tiersDropCounterDistribution;
    return {std::max(0, weights.tier1), std::max(0, weights.tier2), std::max(0, weights.tier3)};
}

std::shared_ptr<Skin> SkinboxOpenController::Guard(const std::function<std::shared_ptr<Skin>()>& draw)
{
    std::shared_ptr<Skin> skin;
    Log::Guard([&] { skin = draw(); });
    if (skin == nullptr)
        OnSkinboxKept.Raise();
    return skin;
}

std::shared_ptr<Skin> SkinboxOpenController::OpenSkinbox()
{
    return Guard(
        [this]
        {
            const Pool pool = MakePool();
            return Draw(pool, GuaranteedWeights(pool));
        });
}

std::shared_ptr<Skin> SkinboxOpenController::OpenSkinbox(SkinRarity priorityTier)
{
    return Guard(
        [this, priorityTier]
        {
            Weights weights{};
            if (priorityTier == SkinRarity::DEFAULT)
                weights = BaseWeights();
            else
                weights.at(std::size_t(priorityTier)) = 1;
            return Draw(MakePool(), weights);
        });
}

std::shared_ptr<Skin> SkinboxOpenController::OpenSkinbox(const std::vector<std::string>& collections)
{
    return Guard(
        [&]
        {
            const Pool pool = _skinsCollections.GetAllSkinsByCollections(collections, {}, false);
            return Draw(pool, GuaranteedWeights(pool));
        });
}

SkinboxOpenController::Pool SkinboxOpenController::MakePool()
{
    const SkinboxConfig config = _configHolder.SkinboxConfig();
    int& drops = _skinboxesDataHolder.Data().skinboxDropNotEvent;
    const bool isEventDue = drops >= config.guaranteeEvents;
    if (isEventDue)
        drops = 0;
    return _skinsCollections.GetAllSkinsByCollections(
        config.eventsCurrent, isEventDue ? SkinCollectionNames::Default : std::string(), false);
}

// After a long streak the lower tiers are left out, as long as the pool has a higher one.
Weights SkinboxOpenController::GuaranteedWeights(const Pool& pool)
{
    const TiersDropCounter limits = _configHolder.SkinboxConfig().guaranteeTiersDropCounterInterval;
    TiersDropCounter& streak = _skinboxesDataHolder.Data().tiersDropCounterInARow;
    const Weights base = BaseWeights();
    if (streak.tier1 >= limits.tier3 || streak.tier2 >= limits.tier3)
    {
        if (const Weights weights = Within(pool, {0, 0, base[2]}); HasAny(weights))
            return streak.tier1 = streak.tier2 = 0, weights;
    }
    else if (streak.tier1 >= limits.tier2)
        if (const Weights weights = Within(pool, {0, base[1], base[2]}); HasAny(weights))
            return streak.tier1 = 0, weights;
    return base;
}

std::shared_ptr<Skin> SkinboxOpenController::Draw(const Pool& pool, const Weights& wanted)
{
    Weights weights = Within(pool, wanted);
    if (!HasAny(weights))
        weights = Within(pool, BaseWeights());
    if (!HasAny(weights))
        throw std::runtime_error("no skin can be drawn: all weights are 0");
    const auto* drawn = &Pick(pool, weights);
    const int rerolls = _configHolder.SkinboxConfig().dublicateReroll.GetTierByRarity(drawn->first->Rarity());
    for (int left = rerolls; left >= 0 && drawn->first->IsUnlocked(); --left)
        drawn = &Pick(pool, weights);

    SkinboxesData& data = _skinboxesDataHolder.Data();
    if (drawn->first->IsUnlocked())
        data.skinboxesFromDuplicate = 0;
    else if (data.skinboxesFromDuplicate >= 0)
        ++data.skinboxesFromDuplicate;
    if (drawn->second != SkinCollectionNames::Default)
        ++data.skinboxDropNotEvent;
    return OpenSkinbox(drawn->first);
}

std::shared_ptr<Skin> SkinboxOpenController::OpenSkinbox(std::shared_ptr<Skin> skin)
{
    SkinboxesData& data = _skinboxesDataHolder.Data();
    data.totalDrops.IncrementTierInfoCount(skin->Rarity(), 1, false);
    data.tiersDropCounterInARow.IncrementTierInfoCount(skin->Rarity(), 1, true);
    ++data.skinboxesOpened;
    data.wereBoughtPreviously = true;
    _skinboxesDataHolder.Save();
    OnSkinboxOpened.Raise(*skin);
    return skin;
}
