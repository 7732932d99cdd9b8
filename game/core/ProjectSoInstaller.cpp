#include "game/core/ProjectSoInstaller.h"

#include "game/quests/engine/NpcInfoDataList.h"
#include "game/services/ads/AdMobConfigs.h"

REGISTER_ASSET(ProjectSoInstaller, "settings/project")

void ProjectSoInstaller::Install(Container& container)
{
    container.Bind<AdMobConfigs>().Instance(_adMobConfigs);
    container.Bind<NpcInfoDataList>().Instance(npcInfoDataList);
}
