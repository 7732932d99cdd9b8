/*
 * Binds the storage services, the migrations and the record holders to the contracts they are
 * asked for by. The holders are made when the container starts and take the provider and the
 * registry in their constructors, so both installers' bindings are needed together.
 */
#include "game/data/DataInstallers.h"

#include "game/data/migration/DataMigrations.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/data/records/ProtectedDataHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/data/storage/FilenameHashProvider.h"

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
    // Also bound under its own class, since the holders ask for RegistryHolder itself.
    container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();

    BindDataHolder<ProtectedDataHolder, ProtectedData>(container);
    BindDataHolder<SettingsHolder, SettingsData, IAudioSettingsHolder>(container);
    BindDataHolder<GlobalDataHolder, GlobalData>(container);
    // Only the four holders from here on are bound to IResetGameProgressEvent; protected, settings
    // and global data are not reached through it.
    BindDataHolder<CommonDataHolder, CommonData, IResetGameProgressEvent>(container);
    BindDataHolder<SessionDataHolder, SessionData, IResetGameProgressEvent>(container);
    BindDataHolder<PlayerDataHolder, PlayerData, IResetGameProgressEvent>(container);
    BindDataHolder<LockDataHolder, LockSavedData, IResetGameProgressEvent>(container);
    container.Bind<FilenameHashProvider>().To<FilenameHashProvider>();
}
