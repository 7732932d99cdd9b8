#include "game/skins/SkinsCollections.h"

using namespace SkinsAttributesExtension;

REGISTER_ASSET(SkinsCollections, "settings/skincollections")

const SkinsCollection* SkinsCollections::FindCollection(const std::string& eventName) const
{
    const auto found = std::find_if(skinsCollections.begin(), skinsCollections.end(),
        [&](const SkinsCollection& each) { return each.eventName == eventName; });
    return found == skinsCollections.end() ? nullptr : &*found;
}

SkinsCollection SkinsCollections::GetDefaultCollection() const
{
    const SkinsCollection* found = FindCollection(SkinCollectionNames::Default);
    return found == nullptr ? SkinsCollection() : *found;
}

SkinsCollection SkinsCollections::GetCollection(const std::string& eventName) const
{
    const SkinsCollection* found = FindCollection(eventName);
    return found == nullptr ? GetDefaultCollection() : *found;
}

SkinsCollections::Skins SkinsCollections::GetAllSkins() const
{
    Skins all;
    const auto add = [&](const std::shared_ptr<Skin>& skin)
    {
        if (skin != nullptr && std::find(all.begin(), all.end(), skin) == all.end())
            all.push_back(skin);
    };
    add(defaultSkin);
    for (const SkinsCollection& collection : skinsCollections)
        for (const std::shared_ptr<Skin>& skin : collection.skins)
            add(skin);
    return all;
}

std::shared_ptr<Skin> SkinsCollections::Find(const std::string& id) const
{
    const Skins all = GetAllSkins();
    const auto found = std::find_if(all.begin(), all.end(), [&](const auto& each) { return each->Id() == id; });
    return found == all.end() ? nullptr : *found;
}

std::string SkinsCollections::GetSkinCollection(const Skin& skin) const
{
    for (const SkinsCollection& collection : skinsCollections)
        for (const std::shared_ptr<Skin>& each : collection.skins)
            if (each.get() == &skin)
                return collection.eventName;
    return SkinCollectionNames::Default;
}

SkinsCollections::Pool SkinsCollections::GetAllSkinsByCollections(
    const std::vector<std::string>& names, const std::string& excluded, bool includeHidden) const
{
    Pool pool;
    const auto add = [&](const std::shared_ptr<Skin>& skin, const std::string& name)
    {
        const auto isSame = [&](const auto& each) { return each.first == skin; };
        if (skin != nullptr && std::none_of(pool.begin(), pool.end(), isSame))
            pool.emplace_back(skin, name);
    };
    for (const std::string& name : names)
        if (const SkinsCollection* collection = name == excluded ? nullptr : FindCollection(name))
            for (const std::shared_ptr<Skin>& skin : collection->skins)
                if (skin != nullptr && !IsEvent(skin->attributes)
                    && (includeHidden || !IsHiddenInCatalog(skin->attributes)))
                    add(skin, name);
    if (!pool.empty())
        return pool;
    if (FindCollection(SkinCollectionNames::Default) == nullptr)
        throw std::runtime_error("no collection of skins is named " + SkinCollectionNames::Default);
    for (const std::shared_ptr<Skin>& skin : GetDefaultCollection().skins)
        add(skin, SkinCollectionNames::Default);
    return pool;
}
