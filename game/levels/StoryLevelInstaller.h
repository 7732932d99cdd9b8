#pragma once

#include "game/ai/StateAiInstaller.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/levels/SceneInstallers.h"
#include "game/levels/StoryLevelLoader.h"
#include "game/minigames/patrols/MinigamePatrollingUnitSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/quests/engine/QuestLevelInstaller.h"
#include "game/ui/hud/HudLoader.h"

// Base of the installers of the story's levels. Its Install binds what they all have; a level's own adds the rest.
template <class Loader, class Hud, class Characters>
class StoryLevelInstaller : public BaseLevelInstaller
{
public:
    void Install(Container& container) override
    {
        if (!Loader::hasTutorial) // before anything here asks
            container.Resolve<GlobalDataHolder>().Data().isTutorialActive = false;
        BaseLevelInstaller::Install(container);
        container.Bind<StoryLevelServices>().template To<StoryLevelServices>();
        container.BindWithInterfaces<Loader>().Eager();
        container.Bind<HudLoaderBase, IProcess>().template To<Hud>().Eager();
        container.Install<QuestLevelInstaller>();
        container.Install<Characters>();
        if (GetScene().template Find<SpawnInstaller>(true) != nullptr)
            container.BindWithInterfaces<MinigamePatrollingUnitSpawner>().Eager();
        container.BindWithInterfaces<ProcessController>().Eager();
    }
};
