#pragma once

#include "game/skins/Skin.h"

namespace SkinCollectionNames
{
    inline const std::string Default = "Default", QuestRewards = "QuestRewards";
}

// Skins under a name: of an event, or "Default".
struct SkinsCollection
{
    std::string eventName;
    std::vector<std::shared_ptr<Skin>> skins;
};
BOOST_DESCRIBE_STRUCT(SkinsCollection, (), (eventName, skins))

// What boxes and catalogues draw on.
class SkinsCollections : public Asset
{
public:
    using Skins = std::vector<std::shared_ptr<Skin>>;
    using Pool = std::vector<std::pair<std::shared_ptr<Skin>, std::string>>; // with the name of its collection

    const std::vector<std::string>& SeasonRewardEventNames() const { return seasonRewardEventNames; }
    SkinsCollection GetDefaultCollection() const;
    SkinsCollection GetCollection(const std::string& eventName) const; // the default one, where there is no such
    Skins GetAllSkins() const; // the default one first, each once
    std::shared_ptr<Skin> Find(const std::string& id) const;
    std::string GetSkinCollection(const Skin& skin) const; // the first that has it
    // What a box may hold. Nothing under these names: the whole default collection.
    Pool GetAllSkinsByCollections(
        const std::vector<std::string>& names, const std::string& excluded, bool includeHidden) const;

private:
    const SkinsCollection* FindCollection(const std::string& eventName) const;

    std::shared_ptr<Skin> defaultSkin;
    std::vector<std::string> seasonRewardEventNames;
    std::vector<SkinsCollection> skinsCollections;
    BOOST_DESCRIBE_CLASS(SkinsCollections, (), (), (), (defaultSkin, seasonRewardEventNames, skinsCollections))
};
