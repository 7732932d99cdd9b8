#pragma once

#include "game/data/migration/DataMigrationHandler.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/quests/engine/ConditionHubHolder.h"

// Each carries one part of an earlier version's progress into the current records. Their names are stored with the
// saves: an installation that has run one never runs it again. HasRun tells it from the files where that was lost.

class PreferencesMigration1 : public Implements<IDataMigrate>
{
public:
    PreferencesMigration1(GlobalDataHolder& globalDataHolder, PlayerDataHolder& playerDataHolder)
        : _globalDataHolder(globalDataHolder)
        , _playerDataHolder(playerDataHolder)
    {
    }
    static bool HasRun(ILocalDataProvider& localDataProvider);
    void Migrate() override;
    void DeleteSources() override;

private:
    GlobalDataHolder& _globalDataHolder;
    PlayerDataHolder& _playerDataHolder;
};

class CommonDataMigration1 : public Implements<IDataMigrate>
{
public:
    CommonDataMigration1(ILocalDataProvider& localDataProvider, PlayerDataHolder& playerDataHolder)
        : _localDataProvider(localDataProvider)
        , _playerDataHolder(playerDataHolder)
    {
    }
    static bool HasRun(ILocalDataProvider& localDataProvider);
    void Migrate() override;

private:
    ILocalDataProvider& _localDataProvider;
    PlayerDataHolder& _playerDataHolder;
};

class LockDataMigration3 : public Implements<IDataMigrate>
{
public:
    LockDataMigration3(ILocalDataProvider& localDataProvider, LockDataHolder& lockDataHolder)
        : _localDataProvider(localDataProvider)
        , _lockDataHolder(lockDataHolder)
    {
    }
    static bool HasRun(ILocalDataProvider& localDataProvider);
    void Migrate() override;
    void DeleteSources() override;

private:
    ILocalDataProvider& _localDataProvider;
    LockDataHolder& _lockDataHolder;
};

class ChapterDataMigration3 : public Implements<IDataMigrate>
{
public:
    ChapterDataMigration3(ILocalDataProvider& localDataProvider, ConditionHubHolder& conditionHubHolder)
        : _localDataProvider(localDataProvider)
        , _conditionHubHolder(conditionHubHolder)
    {
    }
    static bool HasRun(ILocalDataProvider& localDataProvider);
    void Migrate() override;
    void DeleteSources() override;

private:
    ILocalDataProvider& _localDataProvider;
    ConditionHubHolder& _conditionHubHolder;
};
