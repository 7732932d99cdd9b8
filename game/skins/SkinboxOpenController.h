#pragma once

#include "game/skins/SkinConfigs.h"
#include "game/skins/SkinsCollections.h"

class SkinboxesDataHolder;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// Opens skin boxes, for the whole run. Whoever gives one away calls OpenSkinbox in the frame in which he marks it as
// given, and is done: the drawn skin is saved at once, and SkinsController shows it when the screen is free, one after
// another, after a restart too. Several at once, or through payouts: SkinsController::SetOpeningSkinBoxes.
class SkinboxOpenController : public Object
{
public:
    SkinboxOpenController(GameScripts::Configs::IConfigHolder& configHolder, ::SkinsCollections& skinsCollections,
        SkinboxesDataHolder& skinboxesDataHolder);

    const ::SkinsCollections& SkinsCollections() const { return _skinsCollections; }

    // Null when nothing could be drawn: the box waits then, and is drawn later.
    std::shared_ptr<Skin> OpenSkinbox();
    std::shared_ptr<Skin> OpenSkinbox(SkinRarity priorityTier); // of this rarity, where there is one
    std::shared_ptr<Skin> OpenSkinbox(const std::vector<std::string>& collections);
    std::shared_ptr<Skin> OpenSkinbox(std::shared_ptr<Skin> skin); // this one

    Signal<Skin&> OnSkinboxOpened;
    Signal<> OnSkinboxKept; // nothing could be drawn

private:
    using Pool = SkinsCollections::Pool;
    using Weights = std::array<int, 3>; // UNCOMMON, RARE, EPIC

    Weights BaseWeights() const;
    Pool MakePool();
    Weights GuaranteedWeights(const Pool& pool);
    std::shared_ptr<Skin> Draw(const Pool& pool, const Weights& weights);
    std::shared_ptr<Skin> Guard(const std::function<std::shared_ptr<Skin>()>& draw);

    GameScripts::Configs::IConfigHolder& _configHolder;
    ::SkinsCollections& _skinsCollections;
    SkinboxesDataHolder& _skinboxesDataHolder;
};
