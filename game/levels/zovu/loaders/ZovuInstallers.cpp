/*
 * Binds into the container what two story levels need. ZovuInstaller puts in the common part on
 * top of StoryLevelInstaller, and each level's installer calls it first and then adds its own
 * analytics, minigames and data. What is bound with Instance comes from the installer's members.
 */
#include "game/levels/zovu/loaders/ZovuInstallers.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/drones/ScorpionDataHolder.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/levels/zovu/ElevatorHandlers.h"
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"
#include "game/levels/zovu/ShellMonster.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/shop/offers/OfferShower.h"

REGISTER_COMPONENT(ZuzeRuzeInstaller)
REGISTER_COMPONENT(RoviZavInstaller)

template <class Loader>
void ZovuInstaller<Loader>::Install(Container& container)
{
    // The body of this template is in the .cpp, so it serves the installers defined here; a new
    // loader used from another .cpp would not find it.
    StoryLevelInstaller<Loader, HudLoaderLevel1, StateAiInstallerLevel1>::Install(container);
    container.Install<PrizeReelInstaller>();
    container.Install<BaseLevelOfferPlacesInstaller>();
    container.Bind<EnvironmentSoundsData>().Instance(_environmentSoundsData);
    container.Bind<ProximitySoundController>().template To<ProximitySoundController>().Eager();
    container.BindWithInterfaces<EnvironmentSoundController>().Eager();
    container.Bind<ScorpionDronePatrolPoints>().Instance(_scorpionDronePatrolPoints);
    container.Bind<ScorpionDataHolder>().template To<ScorpionDataHolder>().Eager();
    // This reference and the elevator's may be unset, and then nothing is bound for them here.
    if (staticObjectsBaker)
        container.Bind<StaticObjectsBaker>().Instance(*staticObjectsBaker);
    // Bound under the interface, so its users need not know ZovuElevatorHandler.
    if (_elevatorHandler)
        container.Bind<IElevatorHandler>().Instance(*_elevatorHandler);
}

void ZuzeRuzeInstaller::Install(Container& container)
{
    // Inside the class the bare name means the base with this level's own loader, so no argument
    // is needed.
    ZovuInstaller::Install(container);
    container.Install<ZuzeRuzeAnalyticInstaller>();
    container.Bind<PolicemanSpecialAnimationData>().Instance(policemanSpecialAnimations);
    MinigameCraneInstaller::Install(container);
    MinigameFindItemInstaller::Install(container);
    MinigameEavesdroppingInstaller::Install(container);
    container.Bind<AlienTabletData>().Instance(_alienTabletData);
    container.Bind<AlienTabletController>().To<AlienTabletController>().Eager();
}

void RoviZavInstaller::Install(Container& container)
{
    ZovuInstaller::Install(container);
    container.Install<RoviZavAnalyticInstaller>();
    container.BindWithInterfaces<RoviZavRidazizuSpawner>().Eager();
    AlienProbeBasementPatrolPointModel::Install(container, alienProbeBasementPatrolPointData);
    BindDataHolder<ShellMonsterDataHolder, ShellMonsterData>(container);
    MinigameLeverInstaller::Install(container);
}
