#include "game/data/migration/DataMigrationHandler.h"

MigrationStatus& MigrationStatusesHolder::GetStatus(const std::string& type)
{
    auto& statuses = Data().statuses;
    const auto found
        = std::find_if(statuses.begin(), statuses.end(), [&](const auto& each) { return each.type == type; });
    return found != statuses.end() ? *found : statuses.emplace_back(MigrationStatus{false, type});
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
    // The converted data first, then the fact, then the sources go: killed in between, nothing is lost or done twice.
    const bool isWritten = _registryHolder.Flush();
    _migrationStatusesHolder.GetStatus(migration.name).completed = true;
    if (_registryHolder.Flush() && isWritten)
        migrate.DeleteSources();
}
catch (const std::exception& error)
{
    ErrorEvent.Raise(error.what());
    throw;
}

void DataMigrationInstallerBase::Install(Container& container)
{
    _container = &container;
    container.aboutToResolve.Add(&container, [&container] { container.Resolve<DataMigrationHandler>(); });
    container.Bind<DataMigrationHandler>().To<DataMigrationHandler>().With(_dataMigrates);
    container.Bind<DataHolder<MigrationStatuses>, MigrationStatusesHolder>().To<MigrationStatusesHolder>();
    BindAll();
}
