/*
 * Finds a character's journal entry by linear search: the first match wins, and the caller gets a
 * copy.
 */
#include "game/quests/engine/NpcInfoDataList.h"

REGISTER_ASSET(NpcInfoDataList, "settings/npcs")

NpcInfoData NpcInfoDataList::GetInfoByNpcType(NpcType npcType) const
{
    const auto found = std::find_if(
        npcInfoData.begin(), npcInfoData.end(), [&](const NpcInfoData& each) { return each.npcType == npcType; });
    return found == npcInfoData.end() ? NpcInfoData() : *found;
}
