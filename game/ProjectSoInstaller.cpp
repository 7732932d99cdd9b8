#include "game/ProjectSoInstaller.h"

#include "game/quests/engine/NpcInfoDataList.h"
#include "game/services/ads/AdNetworkConfigs.h"

REGISTER_ASSET(ProjectSoInstaller, "settings/project")

void ProjectSoInstaller::Install(Container& container)
{
    container.Bind<AdNetworkConfigs>().Instance(_adNetworkConfigs);
    container.Bind<NpcInfoDataList>().Instance(npcInfoDataList);
}
