#pragma once

#include "game/data/DataHolder.h"

// Converts the data of an earlier version, once per installation.
struct IDataMigrate
{
    virtual ~IDataMigrate() = default;
    virtual void Migrate() = 0;
    // Called when the converted data and the fact that it is converted are on the disk.
    virtual void DeleteSources() {}
};
// Marks a migration of the status record itself: those run first.
struct IMigrationStatus : virtual IDataMigrate
{
};

struct MigrationPriority
{
    int Priority = 0;
    std::string name; // the simple name of its class: part of the stored format
    bool isStatusMigration = false;
    std::function<IDataMigrate&(Container&)> resolve;
    // Seen from the files alone, before any holder has written its default: the records it fills are there already, and
    // nothing is left of what it deletes.
    std::function<bool(ILocalDataProvider&)> hasRun;
};

struct MigrationStatus
{
    bool completed = false;
    std::string type;
    bool operator==(const MigrationStatus&) const = default;
};
BOOST_DESCRIBE_STRUCT(MigrationStatus, (), (completed, type))
struct MigrationStatuses
{
    std::vector<MigrationStatus> statuses;
    bool operator==(const MigrationStatuses&) const = default;
};
BOOST_DESCRIBE_STRUCT(MigrationStatuses, (), (statuses))

class MigrationStatusesHolder : public Extends<DataHolder<MigrationStatuses>>
{
public:
    MigrationStatusesHolder(ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder,
        std::shared_ptr<std::vector<MigrationPriority>> migrations)
        : Extends(localDataProvider, registryHolder)
        , _migrations(std::move(migrations))
    {
    }
    MigrationStatus& GetStatus(const std::string& type); // made when missing

protected:
    // Its files may be lost while the progress is there: what has run before must not reset it.
    MigrationStatuses CreateDefault() const override;

private:
    std::shared_ptr<std::vector<MigrationPriority>> _migrations;
};

// Runs the migrations that haven't run yet, when it is made: lower priorities first, then in the order of registration.
// One that fails makes the application quit and runs again at the next start.
class DataMigrationHandler : public Object
{
public:
    DataMigrationHandler(std::shared_ptr<std::vector<MigrationPriority>> migrations,
        MigrationStatusesHolder& migrationStatusesHolder, RegistryHolder& registryHolder, Container& container);

    Signal<const std::string&> ErrorEvent;

private:
    void Migrate();
    void Run(const MigrationPriority& migration);
    Task<> Complete(IDataMigrate& migrate, std::string name);

    std::shared_ptr<std::vector<MigrationPriority>> _migrations;
    MigrationStatusesHolder& _migrationStatusesHolder;
    RegistryHolder& _registryHolder;
    Container& _container;
};

// Registers migrations and has them run after all installers, before any holder is made.
class DataMigrationInstallerBase : public Object
{
public:
    void Install(Container& container);

protected:
    virtual void BindAll() = 0;
    template <class Migration>
    void Bind(int priority)
    {
        _container->Bind<Migration>().template To<Migration>();
        _dataMigrates->push_back({priority, FormattedName<Migration>(), std::is_base_of_v<IMigrationStatus, Migration>,
            [](Container& container) -> IDataMigrate& { return container.Resolve<Migration>(); }, &Migration::HasRun});
    }

private:
    std::shared_ptr<std::vector<MigrationPriority>> _dataMigrates = std::make_shared<std::vector<MigrationPriority>>();
    Container* _container = nullptr;
};
