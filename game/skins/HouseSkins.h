#pragma once

#include "engine/scene/Assets.h"
#include "game/data/DataHolder.h"

// Which look the neighbour's house has; a mode may bring a level variant of its own.
enum class HouseSkinMode
{
    Default = 0,
    Minecraft = 1
};
BOOST_DESCRIBE_ENUM(HouseSkinMode, Default, Minecraft)

struct HouseSkinData
{
    std::string id;
    HouseSkinMode mode = HouseSkinMode::Default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinData, (), (id, mode))

class HouseSkinSettingsSO : public Asset
{
public:
    HouseSkinData GetSkinById(const std::string& id) const; // a default one when none matches

private:
    std::vector<HouseSkinData> _skins;
    BOOST_DESCRIBE_CLASS(HouseSkinSettingsSO, (), (), (), (_skins))
};

struct HouseSkinSaveData
{
    std::string equippedSkinId;
    bool operator==(const HouseSkinSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(HouseSkinSaveData, (), (equippedSkinId))

class HouseSkinSavesHolder : public Extends<DataHolder<HouseSkinSaveData>>
{
public:
    using Extends::Extends;
    const std::string& EquippedSkin() { return Data().equippedSkinId; }
};
