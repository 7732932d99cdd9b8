#include "game/DataInstallers.h"

#include "game/DataMigrations.h"
#include "game/core/time/ActualTime.h"
#include "game/data/SaveComponentDataHolder.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/data/records/ProtectedDataHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/inventory/InventoryDataHolder.h"
#include "game/items/KingToyDuckSpawnHolder.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/level/spawning/ConfiguredItemSpawner.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/menu/tv/QuillonTvDataHolder.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/minigames/cameras/CamerasData.h"
#include "game/minigames/conveyor/MiniGameConveyorData.h"
#include "game/player/ItemDataSaverHolder.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestRewardStatusHolder.h"

void DataSystemInstaller::Install(Container& container)
{
    container.Bind<IDataWriter, ILocalDataWriter>().To<LocalDataWriter>();
    container.Bind<ILocalDataProvider>().To<LocalDataProvider>();
    container.Bind<IDataParser>().To<CipherDataParser>();
    container.Bind<IDataProtectionProvider>().To<DataProtectionProvider>();
}

void DataMigrationInstaller::BindAll()
{
    Bind<LockDataMigration3>(3);
    Bind<ChapterDataMigration3>(3);
    Bind<PreferencesMigration1>(1);
    Bind<CommonDataMigration1>(1);
}

void DataSystemProjectInstaller::Install(Container& container)
{
    container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();

    BindDataHolder<ProtectedDataHolder, ProtectedData>(container);
    BindDataHolder<SettingsHolder, SettingsData, IAudioSettingsHolder>(container);
    BindDataHolder<ActualTimeDataHolder, ActualTimeData>(container);
    BindDataHolder<GlobalDataHolder, GlobalData>(container);
    BindDataHolder<QuestRewardStatusHolder, QuestRewardStatus, IResetGameProgressEvent>(container);
    BindDataHolder<QuestPropertyDataHolder, QuestPropertyData>(container);
    BindDataHolder<CommonDataHolder, CommonData, IResetGameProgressEvent>(container);
    BindDataHolder<SessionDataHolder, SessionData, IResetGameProgressEvent>(container);
    BindDataHolder<PlayerDataHolder, PlayerData, IResetGameProgressEvent>(container);
    BindDataHolder<LockDataHolder, LockSavedData, IResetGameProgressEvent>(container);
    BindDataHolder<ConfiguredItemSpawnerDataHolder, ConfiguredItemSpawnerSavedData, IResetGameProgressEvent>(container);
    BindDataHolder<MiniGameConveyor::MiniGameDataHolder, MiniGameConveyorSaveData, IResetGameProgressEvent>(container);
    BindDataHolder<CamerasMiniGameDataHolder, PoliceCamerasSessionData, IResetGameProgressEvent>(container);
    BindDataHolder<CamerasMinigamePersistentDataHolder, PoliceCamerasPersistentData, IResetGameProgressEvent>(
        container);
    BindDataHolder<CamerasMiniGameTutorialHolder, TutorData>(container);

    BindDataHolder<QuillonTvDataHolder, QuillonTvDto>(container);
    BindDataHolder<FortuneDataHolder, FortuneData>(container);

    container.Bind<FilenameHashProvider>().To<FilenameHashProvider>();
    container.Bind<InventoryDataHolder, ITickable>().To<InventoryDataHolder>().Eager();
    container.Bind<BatteriesSpawnHolder, ILevelProgress>().To<BatteriesSpawnHolder>().Eager();
    container.Bind<KingToyDuckSpawnHolder, ILevelProgress>().To<KingToyDuckSpawnHolder>().Eager();
    container.Bind<ItemDataSaverHolder, ILevelProgress>().To<ItemDataSaverHolder>().Eager();
    container.Bind<Level3ProgressDataHolder, ILevelProgress>().To<Level3ProgressDataHolder>().Eager();
    container.Bind<EnergyCellDataHolder, ILevelProgress>().To<EnergyCellDataHolder>().Eager();
    container.Bind<SaveComponentDataHolder>().To<SaveComponentDataHolder>().Eager();
}
