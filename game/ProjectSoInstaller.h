#pragma once

#include "engine/scene/Assets.h"

class AdNetworkConfigs;
class NpcInfoDataList;

// Brings authored settings into the project's container: content/settings/project.
class ProjectSoInstaller : public Asset, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    std::shared_ptr<AdNetworkConfigs> _adNetworkConfigs;
    std::shared_ptr<NpcInfoDataList> npcInfoDataList;
    BOOST_DESCRIBE_CLASS(ProjectSoInstaller, (), (), (), (_adNetworkConfigs, npcInfoDataList))
};
