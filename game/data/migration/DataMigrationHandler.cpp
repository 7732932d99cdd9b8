#include "game/data/migration/DataMigrationHandler.h"

namespace
{
    constexpr double retryInterval = 1; // seconds, while the disk refuses
}

MigrationStatus& MigrationStatusesHolder::GetStatus(const std::string& type)
{
    auto& statuses = Data().statuses;
    const auto found
        = std::find_if(statuses.begin(), statuses.end(), [&](const auto& each) { return each.type == type; });
    return found != statuses.end() ? *found : statuses.emplace_back(MigrationStatus{false, type});
}

MigrationStatuses MigrationStatusesHolder::CreateDefault() const
{
    MigrationStatuses found;
    for (const MigrationPriority& migration : *_migrations)
        if (migration.hasRun(_localDataProvider))
            found.statuses.push_back({true, migration.name});
    return found;
}

DataMigrationHandler::DataMigrationHandler(std::shared_ptr<std::vector<MigrationPriority>> migrations,
    MigrationStatusesHolder& migrationStatusesHolder, RegistryHolder& registryHolder, Container& container)
    : _migrations(std::move(migrations))
    , _migrationStatusesHolder(migrationStatusesHolder)
    , _registryHolder(registryHolder)
    , _container(container)
{
    Migrate();
}

void DataMigrationHandler::Migrate()
{
    std::vector<const MigrationPriority*> order;
    for (const MigrationPriority& migration : *_migrations)
        order.push_back(&migration);
    std::stable_sort(order.begin(), order.end(),
        [](const MigrationPriority* a, const MigrationPriority* b)
        { return std::pair(!a->isStatusMigration, a->Priority) < std::pair(!b->isStatusMigration, b->Priority); });
    for (const MigrationPriority* migration : order)
        Run(*migration);
}

void DataMigrationHandler::Run(const MigrationPriority& migration)
try
{
    if (_migrationStatusesHolder.GetStatus(migration.name).completed)
        return;
    Log::Information(migration.name);
    IDataMigrate& migrate = migration.resolve(_container);
    migrate.Migrate();
    Complete(migrate, migration.name);
}
catch (const std::exception& error)
{
    ErrorEvent.Raise(error.what());
    throw;
}

// The converted data first, then the fact, then the sources go: killed in between, nothing is lost. On a full disk the
// game goes on, and this waits for room.
Task<> DataMigrationHandler::Complete(IDataMigrate& migrate, std::string name)
{
    while (!_registryHolder.Flush())
        co_await RealSeconds(retryInterval);
    _migrationStatusesHolder.GetStatus(name).completed = true;
    while (!_registryHolder.Flush())
        co_await RealSeconds(retryInterval);
    migrate.DeleteSources();
}

void DataMigrationInstallerBase::Install(Container& container)
{
    _container = &container;
    container.aboutToResolve.Add(&container, [&container] { container.Resolve<DataMigrationHandler>(); });
    container.Bind<DataMigrationHandler>().To<DataMigrationHandler>().With(_dataMigrates);
    container.Bind<DataHolder<MigrationStatuses>, MigrationStatusesHolder>().To<MigrationStatusesHolder>().With(
        _dataMigrates);
    BindAll();
}
