/*
 * Binds what the two space levels are made of. Each installer calls the shared parts for services,
 * ship and enemies and puts its own bindings around them: the story adds sections, cinematics and
 * rebirth, the arcade a score, coins, bonus waves and endless waves. Both bind HudLoaderBase and
 * BaseEnemiesWaveHandler to classes of their own, so that whoever asks for the base type needn't
 * know the level. EnemiesWave is where the wave handler meets those who start the waves.
 */
#include "game/levels/space/flow/SpaceInstallers.h"

#include "game/core/flow/ConfigurationProcess.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/devtools/DeveloperTools.h"
#include "game/levels/ResourcesPreloader.h"
#include "game/levels/SceneInstallers.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/levels/space/enemies/SpaceFighterSpawner.h"
#include "game/levels/space/enemies/SpaceTurret.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/flow/SpaceShooterArcade.h"
#include "game/levels/space/ship/PlayerSpaceShipGun.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/levels/space/ship/PlayerSpaceshipReborn.h"
#include "game/levels/space/ship/SpaceShipAim.h"
#include "game/levels/space/ship/SpaceShipCollision.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerStateHolder.h"
#include "game/skins/SkinsPool.h"
#include "game/ui/framework/AndroidBackButtonHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudLoader.h"
#include "game/ui/shell/ExceptionsHandler.h"

REGISTER_COMPONENT(Level4Installer)
REGISTER_COMPONENT(SpaceShooterArcadeInstaller)

namespace
{
    // Differs from the arcade's loader in the top bar; the window with the ship's controls is the
    // same.
    class HudLoaderLevel4 : public Extends<HudLoaderBase>
    {
    public:
        using Extends::Extends;
        std::vector<WindowType> Windows() const override
        {
            return {WindowType::HudSpaceshipControls, WindowType::Level4HudTopBar};
        }
    };
    class HudLoaderSpaceArcade : public Extends<HudLoaderBase>
    {
    public:
        using Extends::Extends;
        std::vector<WindowType> Windows() const override
        {
            return {WindowType::HudSpaceshipControls, WindowType::SpaceArcadeHudTopBar};
        }
    };

    // Nothing that drifts in space is an item.
    class NoItems : public Implements<IViewInit>
    {
    public:
        // Finishes at once and leaves the views as they are.
        Task<> InitializeView(std::vector<Ref<View>>) override { co_return; }
    };
}

void SpaceLevelInstaller::InstallCommon(Container& container)
{
    // The scene's name is handed over by With, as it is a plain value and not a binding.
    container.Bind<IDisposable, SoundBanksOwner>().To<SoundBanksOwner>().Eager().With(GetScene().GetName());
    container.Bind<IViewInit>().To<NoItems>();
    container.Bind<InputSystem>().To<InputSystem>();
    container.Bind<HudHandler>().To<HudHandler>();
    container.Bind<PlayerStateHolder, IPlayerStateReader>().To<PlayerStateHolder>(); // cinematics keep him safe
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
    container.Bind<ConfigurationProcess>().To<ConfigurationProcess>().Eager();
    container.BindWithInterfaces<ResourcesPreloader>().Eager();
    container.Bind<CrossSceneObjectsHolder>().To<CrossSceneObjectsHolder>();
    container.Install<CheatPanelInstaller>();
}

void SpaceLevelInstaller::InstallShip(Container& container)
{
    container.Bind<PlayerSpaceShipInput>().To<PlayerSpaceShipInput>();
    // The view lies in the scene already and is bound as it stands, not made anew. It is
    // dereferenced here, so the field has to be set.
    container.Bind<PlayerSpaceShipView>().Instance(*playerSpaceShipView);
    container.Bind<PlayerSpaceShipCameraRef>().Instance(playerSpaceShipCameraRef);
    container.BindWithInterfaces<PlayerSpaceShipViewController>();
    container.Bind<SpaceShipCollision>().To<SpaceShipCollision>().Eager();
    container.BindWithInterfaces<PlayerSpaceShipMovement>();
    container.BindWithInterfaces<PlayerSpaceshipHolder>();
    container.Bind<SpaceShipAim>().To<SpaceShipAim>();
    container.Bind<SpaceShipAimViewController>().To<SpaceShipAimViewController>().Eager();
    container.Bind<PlayerSpaceShipCameraViewController>().To<PlayerSpaceShipCameraViewController>();
    container.Bind<PlayerSpaceShipCamera>().To<PlayerSpaceShipCamera>().Eager();
    container.BindWithInterfaces<SpaceShipFire>();
    container.Bind<SpaceShipInvulnerability>().To<SpaceShipInvulnerability>();
    // The flight of either level begins with StartGame on this one.
    container.Bind<PlayerSpaceShipFacade>().To<PlayerSpaceShipFacade>();
}

void SpaceLevelInstaller::InstallEnemies(Container& container)
{
    // SectionSpawner asks for it to set up the turrets of a layout.
    container.Bind<SpaceTurretSpawner>().To<SpaceTurretSpawner>();
    container.Bind<SpaceFighterSpawner>().To<SpaceFighterSpawner>();
}

void Level4Installer::Install(Container& container)
{
    container.Install<Level4AnalyticInstaller>();
    InstallCommon(container);
    container.Bind<HudLoaderBase, IProcess>().To<HudLoaderLevel4>().Eager();
    container.Bind<SectionRoot>().Instance(*sectionRoot);
    InstallShip(container);
    container.Bind<PlayerSpaceshipReborn>().To<PlayerSpaceshipReborn>().Eager();
    InstallEnemies(container);
    // The scene's pair of cinematics fills the first constructor parameter; the others come from
    // the container's bindings.
    container.Bind<Level4CinematicsController>().To<Level4CinematicsController>().With(level4Cinematics);
    container.Bind<BaseEnemiesWaveHandler>().To<StoryEnemiesWaveHandler>().Eager();
    // The handler bound above takes an EnemiesWave& in its constructor, and SectionEnemySpawner
    // asks for the same type: the section starts the waves there, and the handler brings their
    // fighters.
    container.Bind<EnemiesWave>().To<EnemiesWave>();
    container.BindWithInterfaces<Level4Loader>().Eager();
    container.BindWithInterfaces<AndroidBackButtonHandler>().Eager(); // the arcade has a button of its own
    container.Install<FeedbackInstaller>();
    container.Bind<IDisposable, SkinsPool>().To<SkinsPool>(); // the shop sells skins
    container.BindWithInterfaces<ProcessController>().Eager();
}

void SpaceShooterArcadeInstaller::Install(Container& container)
{
    container.Install<SpaceShooterArcadeAnalyticInstaller>();
    InstallCommon(container);
    container.Bind<HudLoaderBase, IProcess>().To<HudLoaderSpaceArcade>().Eager();
    // SpaceShooterArcadeLoader sets the score in it to 0 while it loads.
    BindDataHolder<SpaceArcadeDataHolder, SpaceArcadeData>(container);
    container.Bind<SpaceCoinSpawner>().To<SpaceCoinSpawner>();
    InstallShip(container);
    // Stands where the story has PlayerSpaceshipReborn: here the end of the ship's health opens
    // the game over window.
    container.Bind<PlayerSpaceShipArcadeGameOverController>().To<PlayerSpaceShipArcadeGameOverController>().Eager();
    InstallEnemies(container);
    container.BindWithInterfaces<BonusWaveSpawner>();
    // Before whoever brings the fighters: it leaves a coin where one died.
    container.BindWithInterfaces<SpaceShooterArcadeLoader>().Eager();
    // The loader above takes an InfiniteWavesSpawner, whose constructor subscribes to
    // OnEnemyRemoved. Bound before the loader, this handler could be heard first, and the
    // fighter's view might be elsewhere before the coin is placed.
    container.Bind<BaseEnemiesWaveHandler>().To<RandomEnemiesWaveHandler>().Eager();
    container.Bind<EnemiesWave>().To<EnemiesWave>();
    // The points go on from its constructor into EnemiesWave::WaveSpawnPoints; in the story the
    // section of enemies puts them there.
    container.Bind<InfiniteWavesSpawner>().To<InfiniteWavesSpawner>().With(enemySpawnPoints);
    container.BindWithInterfaces<ProcessController>().Eager();
}
