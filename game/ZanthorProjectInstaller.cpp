#include "game/ZanthorProjectInstaller.h"

#include "engine/platform/Application.h"
#include "game/DataInstallers.h"
#include "game/ProjectSoInstaller.h"
#include "game/core/assets/AssetCatalogProvider.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/device/ResolutionManager.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/helpers/IdFactory.h"
#include "game/core/input/InputManagerBase.h"
#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationFontAssetManager.h"
#include "game/core/time/ActualTime.h"
#include "game/data/configuration/CloudConfigHolder.h"
#include "game/data/configuration/CloudServicesFacade.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/storage/RegularFlush.h"
#include "game/devtools/DeveloperTools.h"
#include "game/inventory/InventoryInstaller.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/menu/tv/QuillonTvDataHolder.h"
#include "game/quests/engine/QuestHolderInstaller.h"
#include "game/services/AuthenticateUser.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/AdInstaller.h"
#include "game/shop/SoftCoinInstaller.h"
#include "game/shop/StoreConcreteInstaller.h"
#include "game/skins/SceneControllerStoryModeWrapper.h"
#include "game/skins/SkinsInstaller.h"
#include "game/ui/framework/WindowHandlerGlobal.h"
#include "game/ui/shell/BrokenSceneHandler.h"
#include "game/ui/shell/UnsavedNotice.h"

void ZanthorProjectInstaller::Install(Container& container)
{
    // Who is put aside may never be taken up again.
    if (auto* game = container.Find<Application>())
        game->paused.Add(&container,
            [&container](bool isPaused)
            {
                if (isPaused)
                    container.Resolve<RegistryHolder>().Flush();
            });
    SceneManager::Current().activeSceneChanged.Add(&container,
        [&container](const std::string&, const std::string&)
        {
            // Whoever went with the old scene holds no lock in the new one.
            container.Resolve<TimeManager>().DropDeadLocks();
            container.Resolve<RegistryHolder>().Flush(); // nobody notices the disk's time while scenes load
        });
    container.BindWithInterfaces<LocalizationFontAssetManager>().Eager().With(Const::LocalizationFontAssetMap);
    container.Install<DataSystemInstaller>();
    container.Install<DataMigrationInstaller>();
    BindAnalyticEventSource<ProjectAnalyticEventSource>(container);
    container.Install<CloudServicesInstaller>();
    container.Bind<AssetCatalogProvider>().To<AssetCatalogProvider>().Eager();
    container.Bind<IWindowHandler, WindowHandlerGlobal>().To<WindowHandlerGlobal>();
    container.Bind<InternetCheckerController, IInternetStatus>().To<InternetCheckerController>().Eager();
    container.Bind<GlobalAsyncProcessor>().Instance(
        SceneManager::Current().GetKept().Add("GlobalAsyncProcessor").Add<GlobalAsyncProcessor>());
    container.Install<DataSystemProjectInstaller>();
    container.Bind<ZelkGroup::Configs::IConfigHolder, CloudConfigHolder>().To<CloudConfigHolder>().Eager();
    container.Bind<GameScripts::Configs::IConfigHolder>().To<GameScripts::Configs::ConfigHolder>().Eager();
    container.Bind<DifficultyDataHolder>().To<DifficultyDataHolder>().Eager();
    container.Install<InventoryInstaller>();
    container.Install<SoftCoinInstaller>();
    container.Bind<AnalyticProvider>().To<AnalyticProvider>();
    container.Install<AdInstaller>();
    container.Bind<IAuthenticateUser>().To<PlayGamesAuthenticate>().Eager();
    container.Bind<IdFactory>().To<IdFactory>();
    container.Bind<IAudioSystem, IDisposable, AudioEventSystem>().To<AudioEventSystem>().Eager();
    container.Bind<IDisposable, TimeManager>().To<TimeManager>().Eager();
    container.Bind<RegularFlush>().To<RegularFlush>().Eager();
    container.Bind<IPublisher<>, GameProgressCtrl>().To<GameProgressCtrl>().Eager();
    container.Bind<ActualTime>().To<ActualTime>().Eager();
    container.Install<DeveloperToolsInstaller>();
    container.Bind<SceneController, ISceneController, SceneControllerStoryModeWrapper>()
        .To<SceneControllerStoryModeWrapper>();
    container.Bind<BrokenSceneHandler>().To<BrokenSceneHandler>().Eager();
    container.Bind<ResolutionManager>().To<ResolutionManager>();
    container.Bind<DeviceIdHolder>().To<DeviceIdHolder>().Eager();
    container.Bind<InputManagerBase, ITickable>().To<InputManagerBase>();
    container.Install<QuestHolderInstaller>();
    container.Install<SkinsInstaller>();
    container.Install<StoreConcreteInstaller>();
    container.Install<PushNotificationsInstaller>();
    container.Bind<INotificationValidator>().To<QuillonTvNotificationValidator>();
    container.Bind<UnsavedNotice>().To<UnsavedNotice>().Eager();
    if (const auto settings = Assets::Load<ProjectSoInstaller>("ProjectSettings"))
        settings->Install(container);
}
