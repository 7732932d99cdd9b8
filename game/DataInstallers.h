#pragma once

#include "game/data/migration/DataMigrationHandler.h"

// The storage services.
struct DataSystemInstaller : Object
{
    void Install(Container& container);
};

// The migrations from earlier versions, with their priorities.
struct DataMigrationInstaller : DataMigrationInstallerBase
{
    void BindAll() override;
};

// The registry and every saved record that lives for the whole run.
struct DataSystemProjectInstaller : Object
{
    void Install(Container& container);
};
