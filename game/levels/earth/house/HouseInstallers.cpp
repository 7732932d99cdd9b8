#include "game/levels/earth/house/HouseInstallers.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "game/ai/creatures/AlienCat.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/minigames/cameras/PoliceVan.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/shop/offers/OfferShower.h"
#include "game/skins/city/CitySkinSpawning.h"

REGISTER_COMPONENT(Level1Installer)
REGISTER_COMPONENT(Level1MinecraftInstaller)

template <class Loader>
void HouseInstaller<Loader>::Install(Container& container)
{
    StoryLevelInstaller<Loader, HudLoaderLevel1, StateAiInstallerLevel1>::Install(container);
    container.Bind<BatteriesSpawnData>().Instance(batteriesSpawnData);
    container.BindWithInterfaces<BatteriesSpawnHandler>().Eager();
    if (alienCatView)
    {
        container.Bind<AlienCatView>().Instance(*alienCatView);
        container.Bind<AlienCat>().template To<AlienCat>().Eager();
    }
    container.Bind<TutorialData>().Instance(tutorialData);
    container.Bind<AlienTabletData>().Instance(alienTabletData);
    container.Bind<AlienTabletController>().template To<AlienTabletController>().Eager();
    container.Bind<PolicemanSpecialAnimationData>().Instance(policemanSpecialAnimations);
    if (yardDetection)
        container.Bind<MultiTriggerZone>().Instance(*yardDetection).Id("Yard");
}

void Level1Installer::Install(Container& container)
{
    HouseInstaller::Install(container);
    container.Install<Level1AnalyticInstaller>();
    container.Bind<EnvironmentSoundsData>().Instance(environmentSoundsData);
    container.Bind<ProximitySoundController>().To<ProximitySoundController>().Eager();
    container.BindWithInterfaces<EnvironmentSoundController>().Eager();
    container.Install<CitySkinInstaller>();
    container.Install<BaseLevelOfferPlacesInstaller>();
    container.Bind<std::vector<ConfiguredItemSpawnerData>>().Instance(configuredSpawnData);
    container.BindWithInterfaces<ConfiguredItemSpawner>().Eager();
    container.Bind<ScorpionDronePatrolPoints>().Instance(scorpionDronePatrolPoints);
    if (staticObjectsBaker)
        container.Bind<StaticObjectsBaker>().Instance(*staticObjectsBaker);
    MinigameLeverInstaller::Install(container);
    container.Bind<GunGameServices>().To<GunGameServices>();
    MiniDendroidInstaller(dendroidMinigameData).Install(container);
    MinigameRobocatInstaller(robocatMinigameData).Install(container);
    MinigameBugsInstaller(zidaBugsMinigameData).Install(container);
    CamerasMiniGameInstaller(policeCamerasMinigameData).Install(container);
}

void Level1MinecraftInstaller::Install(Container& container)
{
    HouseInstaller::Install(container);
    container.Install<Level1MinecraftAnalyticInstaller>();
}
