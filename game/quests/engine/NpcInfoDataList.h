#pragma once

#include "engine/scene/Assets.h"

// Characters who give quests.
enum class NpcType
{
    None = 0,
    Razad = 1,
    Ridazizu = 2,
    MrZod = 3,
    Rovere = 4
};
BOOST_DESCRIBE_ENUM(NpcType, None, Razad, Ridazizu, MrZod, Rovere)

struct NpcInfoData
{
    NpcType npcType = NpcType::None;
    std::string titleKey, descriptionKey; // terms
    std::string fullSpriteName, shortSpriteName; // the portrait, and the picture on the journal's tab
};
BOOST_DESCRIBE_STRUCT(NpcInfoData, (), (npcType, titleKey, descriptionKey, fullSpriteName, shortSpriteName))

// What the quest journal shows of them.
class NpcInfoDataList : public Asset
{
public:
    NpcInfoData GetInfoByNpcType(NpcType npcType) const; // an empty one when there is none

private:
    std::vector<NpcInfoData> npcInfoData;
    BOOST_DESCRIBE_CLASS(NpcInfoDataList, (), (), (), (npcInfoData))
};
