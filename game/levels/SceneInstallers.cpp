#include "game/levels/SceneInstallers.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/ChaseSoundController.h"
#include "game/ai/StateAiInstaller.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/constants/Levels.h"
#include "game/core/flow/ConfigurationProcess.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/devtools/DeveloperTools.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/MinigamesMediator.h"
#include "game/level/cinematics/MenuCinematic.h"
#include "game/level/markers/HintModel.h"
#include "game/level/platforms/IElevatorHandler.h"
#include "game/level/spawning/BackpackItemUtils.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/levels/ResourcesPreloader.h"
#include "game/levels/StoryLevelLoader.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/menu/MainMenuLoader.h"
#include "game/minigames/MinigameHelper.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerInstaller.h"
#include "game/player/RebornHandler.h"
#include "game/player/effects/ScreenHintsHandler.h"
#include "game/quests/engine/QuestLevelInstaller.h"
#include "game/quests/engine/QuestProgressReset.h"
#include "game/quests/journal/HintSale.h"
#include "game/shop/ShopInstaller.h"
#include "game/shop/offers/OfferShower.h"
#include "game/skins/SimpleRewardPanel.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsPool.h"
#include "game/ui/framework/AndroidBackButtonHandler.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudLoader.h"
#include "game/ui/inventory/InventoryUiServices.h"
#include "game/ui/shell/DisableAdsPopupHandler.h"
#include "game/ui/shell/ExceptionsHandler.h"
#include "game/ui/shell/NoInternetRestriction.h"
#include "game/ui/shell/Preloader.h"
#include "game/ui/shell/SelectAdModeProvider.h"
#include "game/ui/shell/feedback/AddedEffect.h"
#include "game/ui/shell/feedback/UiCoinsUpdater.h"

REGISTER_COMPONENT(StartInstaller)
REGISTER_COMPONENT(LoadInstaller)
REGISTER_COMPONENT(SpaceShooterArcadeLoadInstaller)
REGISTER_COMPONENT(TestLevelInstaller)
REGISTER_COMPONENT(MainMenuInstaller)

namespace
{
    void BindAsyncProcessor(Container& container, Scene& scene)
    {
        container.Bind<AsyncProcessor>().Instance(scene.Add("AsyncProcessor").Add<AsyncProcessor>());
    }

    void BindItems(Container& container)
    {
        container.Bind<ItemsReferencesMediator>().To<ItemsReferencesMediator>();
        container.Bind<ItemSprites>().Instance(Assets::Load<ItemSprites>("ItemSprites"));
        container.BindWithInterfaces<SpritesHolder>();
        container.Bind<InventoryUiServices>().To<InventoryUiServices>();
        container.Bind<HintSale>().To<HintSale>();
    }
}

void FeedbackInstaller::Install(Container& container)
{
    container.BindWithInterfaces<InternetCheckerUiLoader>().Eager();
    container.Bind<UiCoinsUpdater>().To<UiCoinsUpdater>();
    container.Bind<AddedEffectManager>().To<AddedEffectManager>();
    container.BindWithInterfaces<NotEnoughPopupListener>().Eager();
    container.Install<ShopInstaller>();
    container.Bind<DisableAdsPopupHandler, IDisposable>().To<DisableAdsPopupHandler>().Eager();
}

void StartInstaller::Install(Container& container)
{
    container.Bind<PreloaderLoader, IInitializable>().To<PreloaderLoader>().Eager();
    container.Bind<SelectAdModeProvider>().To<SelectAdModeProvider>();
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
}

void LoadInstaller::Install(Container& container)
{
    container.Bind<LoadLevelLoader, IInitializable>().To<LoadLevelLoader>().Eager();
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
}

void SpaceShooterArcadeLoadInstaller::Install(Container& container)
{
    container.BindWithInterfaces<SpaceShooterArcadeLevelLoader>().Eager();
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
}

void SoundBanksOwner::Dispose() { _audioSystem.UnloadBanks(Const::LevelAudioBanks(_sceneName)); }

void BaseLevelInstaller::Install(Container& container)
{
    if (!player)
        throw std::runtime_error("the level " + GetScene().GetName() + " names no player"); // nothing could start
    container.Bind<IDisposable, SoundBanksOwner>().To<SoundBanksOwner>().Eager().With(GetScene().GetName());
    container.Install<PlayerInstaller>(player.Get());
    if (GetScene().Find<SpawnInstaller>(true) != nullptr) // the scene has layouts
        container.Bind<LevelSpawner>().To<LevelSpawner>();
    container.Bind<IViewInit, BackpackItemUtils>().To<BackpackItemUtils>();
    container.Bind<IDisposable, SkinsPool>().To<SkinsPool>();
    container.Bind<InputSystem>().To<InputSystem>();
    BindItems(container);
    container.Bind<HudHandler>().To<HudHandler>();
    container.Bind<IDisposable, ScreenHintsHandler>().To<ScreenHintsHandler>().Eager();
    container.Bind<IPublisher<>, RebornHandler>().To<RebornHandler>();
    container.Bind<INpcLevelSpawnEvent, ChaseSoundController>().To<ChaseSoundController>().Eager();
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
    BindAsyncProcessor(container, GetScene());
    container.Bind<ConfigurationProcess>().To<ConfigurationProcess>().Eager();
    container.BindWithInterfaces<ResourcesPreloader>().Eager();
    container.Bind<HintModel>().To<HintModel>();
    container.Bind<CrossSceneObjectsHolder>().To<CrossSceneObjectsHolder>();
    container.Bind<PlayerSpawnPoints>().Instance(playerSpawnPoints);
    container.Bind<PlayerSpawnController>().To<PlayerSpawnController>();
    container.BindWithInterfaces<AndroidBackButtonHandler>().Eager();
    container.Bind<ThemeManager>().To<ThemeManager>(); // every story level has music
    container.Bind<MinigamesMediator>().To<MinigamesMediator>();
    container.Install<FeedbackInstaller>();
    container.Bind<MinigameHelper, IUnsavedPlay>().To<MinigameHelper>();
    container.Install<CheatPanelInstaller>();
}

void TestLevelInstaller::Install(Container& container)
{
    BaseLevelInstaller::Install(container);
    container.Bind<StoryLevelServices>().To<StoryLevelServices>();
    container.BindWithInterfaces<TestLevelLoader>().Eager();
    container.Install<QuestLevelInstaller>();
    container.Install<StateAiInstallerLevel1>();
    if (auto* elevator = GetScene().Find<IElevatorHandler>(true))
        container.Bind<IElevatorHandler>().Instance(*elevator);
    container.Install<PrizeReelInstaller>();
    container.Bind<HudLoaderBase, IProcess>().To<HudLoaderLevel1>().Eager();
    container.BindWithInterfaces<ProcessController>().Eager();
}

void MainMenuInstaller::Install(Container& container)
{
    container.Bind<IDisposable, SoundBanksOwner>().To<SoundBanksOwner>().Eager().With(GetScene().GetName());
    container.Install<MainMenuAnalyticInstaller>();
    container.Bind<InputSystem>().To<InputSystem>();
    container.Install<PlayerInstaller>(static_cast<PlayerControllerNew*>(nullptr)); // its parts, without him
    BindItems(container);
    container.Bind<HudHandler>().To<HudHandler>();
    for (const Ref<MenuCinematic>& each : menuCinematics)
        container.Bind<ICinematic>().Instance(*each);
    container.Bind<IDisposable, SkinsPool>().To<SkinsPool>();
    container.BindWithInterfaces<MainMenuLoader>().Eager();
    container.Bind<IResetGameProgressEvent, QuestProgressReset>().To<QuestProgressReset>();
    container.Bind<ExceptionsHandler, IDisposable>().To<ExceptionsHandler>().Eager();
    BindAsyncProcessor(container, GetScene());
    container.Bind<ConfigurationProcess>().To<ConfigurationProcess>().Eager();
    container.BindWithInterfaces<ResourcesPreloader>().Eager();
    container.BindWithInterfaces<AndroidBackButtonHandler>().Eager();
    container.Install<FeedbackInstaller>();
    container.BindWithInterfaces<ProcessController>().Eager();
    container.BindWithInterfaces<SkinBoxLoader>().Eager();
    container.Install<MainMenuOfferPlacesInstaller>();
    container.Install<CheatPanelInstaller>();
}
