#include "game/DataMigrations.h"

#include "engine/platform/Preferences.h"

// The records of earlier versions. A file is named after the simple name of its record.
namespace CommonData_v1
{
    struct CommonData
    {
        int amountEntranceInLevel4OnMode = 0;
        PlayerSpawnPointType rememberedSpawnPoint = PlayerSpawnPointType::Default;
        int amountEntranceInSpaceShooterArcade = 0;
    };
    BOOST_DESCRIBE_STRUCT(
        CommonData, (), (amountEntranceInLevel4OnMode, rememberedSpawnPoint, amountEntranceInSpaceShooterArcade))
}
namespace LockData_v3
{
    struct LockContainer
    {
        std::string lockDescription;
        int index = 0;
        bool isLocked = false;
    };
    BOOST_DESCRIBE_STRUCT(LockContainer, (), (lockDescription, index, isLocked))
    struct LockData
    {
        std::vector<LockContainer> locks;
    };
    BOOST_DESCRIBE_STRUCT(LockData, (), (locks))
}
namespace ChapterData_v3
{
    struct QuestData
    {
        int QuestIndex = 0;
        bool isDone = false;
    };
    BOOST_DESCRIBE_STRUCT(QuestData, (), (QuestIndex, isDone))
    struct ChapterData
    {
        std::string ChapterName;
        std::vector<QuestData> QuestsData;
    };
    BOOST_DESCRIBE_STRUCT(ChapterData, (), (ChapterName, QuestsData))
    struct ChapterDataContainer
    {
        std::vector<ChapterData> ChaptersData;
    };
    BOOST_DESCRIBE_STRUCT(ChapterDataContainer, (), (ChaptersData))
}

namespace
{
    using IndexToUid = std::map<int, std::string>;

    // Old lock index to the uid that the lock carries now.
    const std::vector<std::pair<std::string, IndexToUid>> lockMap = {
        {"Level1",
            {
                {1, "2b49a114-b032-4c03-851e-192e806e00b9"},
                {2, "606de31c-9b9a-4bd6-8a1e-d8d6901799ce"},
                {3, "850e5944-c7d0-4917-9905-472ea03da083"},
                {4, "6e4ecf37-9594-4c25-b338-7dd098e1573f"},
                {5, "1a2efc2f-3905-4e1d-b938-db4470a9412e"},
                {6, "29b69303-30ff-47db-aeff-193aac4407d0"},
                {7, "124ff8c2-52f3-4e1a-9d39-edab57bb83df"},
                {8, "1b07b256-30fe-47c8-9831-cccb20babaa0"},
                {9, "4be55ba0-9552-45e0-bbff-17cdb890b4f2"},
                {10, "0f9b953a-6a3f-4bc0-9439-9b7ab663b692"},
                {11, "17889565-8d9a-4e15-899b-45ae0a34d65e"},
                {12, "60c79b05-9eac-451e-b579-3ecff9b59541"},
                {13, "c2dbf1dd-4dbd-44b2-a7c7-a33205b21db5"},
            }},
        {"Level2",
            {
                {0, "2bcaa916-6845-48ff-b472-69f5502af39e"},
                {2, "32ac1cd3-66f0-4fe3-93d9-27072b14d141"},
                {3, "2bfc4535-e15a-478c-b286-fd73c2ed1dd0"},
                {4, "c4675a93-827c-40c4-95f3-80534db4cd7d"},
                {6, "59a26246-d2c8-443b-ba54-8b7c45695bd6"},
                {9, "8e5915d0-6517-4151-8fdd-e7f08e659622"},
            }},
    };

    struct QuestMapping
    {
        std::string level, chapter;
        int QuestId;
        IndexToUid ConditionHubMapping; // old quest index to the uid of a condition hub
    };
    const std::vector<QuestMapping> questMap = {
        {"Level1", "NightChapter", 7,
            {
                {0, "6bee9c00-3337-45d4-b421-87c315ffca6c"},
                {1, "d25fe9c5-9a2f-4086-a7e7-9af6ef272f32"},
                {2, "809db6b7-d148-4eb3-a72b-1c889fc84e25"},
                {3, "cb4b9c98-2953-4732-b56d-e0cf81c01a1d"},
                {4, "1770887f-b837-4dc5-a8bd-2236fce523ff"},
                {5, "4d79ae27-4b51-443c-81a5-2718736f5f1a"},
                {6, "416d70fb-5ffb-4dbf-a1ec-ae19fb56ab5d"},
                {7, "df14d76e-36a8-4763-ba15-8e82e4c9bfc2"},
                {8, "bde81e89-87ef-4c10-adf9-8f4ab4927222"},
                {9, "e760adf8-5d8f-4b1e-9da5-b82d487a95dc"},
                {10, "8e41dc43-f29c-4891-b826-fbcf9b8f8d1c"},
            }},
        {"Level2", "BasementChapter", 8,
            {
                {0, "1bacd7de-b236-4fbe-8fdb-8861145adcd6"},
                {1, "d8a0be49-2a64-4b50-91a9-b428f592eb55"},
                {2, "004fb38a-2b5f-49fe-aafd-1362deca0b0f"},
                {3, "07d476f7-955a-46e7-9626-22e5b6d21d5d"},
                {4, "336b0071-33ee-432a-877c-1138399de1bf"},
                {5, "fd2d9bc8-eea8-4c08-8ae5-c6341bac47c0"},
                {6, "29930274-151e-4408-a1b1-822354aaa5a0"},
                {7, "20f3fb64-b84a-42ef-9c63-2c9762f87e82"},
                {8, "0b00ad94-9bbd-40a6-9920-5c1463a1c5bc"},
                {9, "8a6cbe2c-865a-4e5a-ac69-e0f48f2072c6"},
                {10, "85f34610-2cba-4e00-8f5d-11a598b6fc0d"},
                {12, "dceaad4d-489a-42ab-8ef7-25055a98bd94"},
                {13, "e3cae3a4-3bd8-4fe3-ac99-5dcfb7636c62"},
                {14, "a4eedc62-122b-4f40-8e76-e96c32990534"},
                {15, "c1adb2dd-c7f8-4f3f-921a-22744bea2083"},
                {16, "a319a40e-cbc6-4262-af55-e52cb490128a"},
                {17, "804e883c-91fd-4aed-8d3d-6fe8aa6d455c"},
                {18, "965fd69d-ab17-428b-8d66-efa834b53be8"},
            }},
        {"Level3", "MarsianBaseChapter", 9,
            {
                {0, "5e6d78e8-ed7a-4462-b99b-8865a0e9b427"},
                {1, "859ee7f9-94c7-4c73-93f9-4dae42cfb77d"},
                {2, "50fbdac0-466e-4ec7-b185-5dde965f5720"},
                {3, "2a6a07f3-6524-487d-98ea-82e763009532"},
            }},
    };

    // What can't be read counts as absent, and stays where it is.
    template <class T>
    T LoadOld(ILocalDataProvider& localDataProvider, const std::string& postfix)
    {
        try
        {
            if (localDataProvider.Exist<T>(PathType::Persistent, postfix))
                return localDataProvider.Load<T>(PathType::Persistent, postfix);
        }
        catch (...)
        {
            Log::Exception(std::current_exception());
        }
        return {};
    }

    template <class Record>
    bool HasSlot(ILocalDataProvider& localDataProvider)
    {
        bool isThere = false;
        for (int slot = 0; slot < DataHolderBase::MaxBackups; ++slot)
            isThere = isThere || localDataProvider.Exist<Record>(PathType::Persistent, std::to_string(slot));
        return isThere;
    }

    const char* const preferenceKeys[] = {"EventFebruarySeasonReward2023", "GameLaunch", "FirstLaunch", "Tutorial",
        "LastAppVersion", "LastPlayedDifficultyMode", "PolicyAccept", "FreeApples", "SolarSystemFreeSkinbox",
        "DifficultyMode", "PreviousMode"};
    const std::vector<std::string> lockPostfixes
        = {"_Level1_locks", "_Level1_locksGhost", "_Level2_locks", "_Level2_locksGhost"};
    const std::vector<std::string> chapterPostfixes
        = {"_Level1", "_Level1_ghost", "_Level2", "_Level2_ghost", "_Level3", "_Level3_ghost"};

    template <class Record>
    bool HasAny(ILocalDataProvider& localDataProvider, const std::vector<std::string>& postfixes)
    {
        return std::any_of(postfixes.begin(), postfixes.end(),
            [&](const std::string& postfix) { return localDataProvider.Exist<Record>(PathType::Persistent, postfix); });
    }
    template <class Record>
    void DeleteAll(ILocalDataProvider& localDataProvider, const std::vector<std::string>& postfixes)
    {
        for (const std::string& postfix : postfixes)
            localDataProvider.Delete<Record>(PathType::Persistent, postfix);
    }
}

bool PreferencesMigration1::HasRun(ILocalDataProvider& localDataProvider)
{
    return HasSlot<GlobalData>(localDataProvider) && HasSlot<PlayerData>(localDataProvider)
        && std::none_of(std::begin(preferenceKeys), std::end(preferenceKeys), &Preferences::Has);
}

void PreferencesMigration1::Migrate()
{
    GlobalData global = _globalDataHolder.Data();
    global.gameLaunchCount = Preferences::GetInt("GameLaunch");
    global.isFirstLaunch = Preferences::GetInt("FirstLaunch") != 1;
    global.lastApplicationVersion = Preferences::GetText("LastAppVersion");
    global.lastPlayedDifficulty = Preferences::GetText("LastPlayedDifficultyMode");
    global.privacyPolicyAccepted = Preferences::GetInt("PolicyAccept") == 3;
    global.firstEntryRewardReceived = Preferences::GetInt("FreeApples") == 1;
    global.solarSystemSkinboxReceived = Preferences::GetInt("SolarSystemFreeSkinbox", 1) == 0;
    global.isTutorialActive = false;
    _globalDataHolder.Data() = global;
    _globalDataHolder.Save();

    PlayerData player = _playerDataHolder.Data();
    player.currentDifficulty = Preferences::GetText("DifficultyMode");
    player.previousDifficulty = Preferences::GetText("PreviousMode");
    player.lastLevelName = Preferences::GetText("LastVisitedLevel");
    _playerDataHolder.Data() = player;
    _playerDataHolder.Save();
}

void PreferencesMigration1::DeleteSources()
{
    for (const char* key : preferenceKeys)
        Preferences::Delete(key);
}

bool CommonDataMigration1::HasRun(ILocalDataProvider& localDataProvider)
{
    return HasSlot<PlayerData>(localDataProvider);
}

void CommonDataMigration1::Migrate()
{
    _playerDataHolder.Data().rememberedSpawnPoint
        = LoadOld<CommonData_v1::CommonData>(_localDataProvider, {}).rememberedSpawnPoint;
    _playerDataHolder.Save();
}

bool LockDataMigration3::HasRun(ILocalDataProvider& localDataProvider)
{
    return HasSlot<LockSavedData>(localDataProvider)
        && !HasAny<LockData_v3::LockData>(localDataProvider, lockPostfixes);
}

void LockDataMigration3::Migrate()
{
    std::vector<LockSavedDataElement> elements;
    for (const auto& [level, uids] : lockMap)
        for (const auto& lock : LoadOld<LockData_v3::LockData>(_localDataProvider, "_" + level + "_locks").locks)
            if (const auto uid = uids.find(lock.index); uid != uids.end())
                elements.push_back({uid->second, !lock.isLocked});
    _lockDataHolder.Data().elements = std::move(elements);
    _lockDataHolder.Save();
}

void LockDataMigration3::DeleteSources() { DeleteAll<LockData_v3::LockData>(_localDataProvider, lockPostfixes); }

bool ChapterDataMigration3::HasRun(ILocalDataProvider& localDataProvider)
{
    return HasSlot<DataContainer<ConditionHubStatus>>(localDataProvider)
        && !HasAny<ChapterData_v3::ChapterDataContainer>(localDataProvider, chapterPostfixes);
}

void ChapterDataMigration3::Migrate()
{
    for (const QuestMapping& mapping : questMap)
    {
        const auto old = LoadOld<ChapterData_v3::ChapterDataContainer>(_localDataProvider, "_" + mapping.level);
        ConditionHubStatus status;
        if (_conditionHubHolder.Contains(mapping.QuestId))
            status = _conditionHubHolder.GetData(mapping.QuestId);
        for (const auto& chapter : old.ChaptersData)
            if (chapter.ChapterName == mapping.chapter)
                for (const auto& quest : chapter.QuestsData)
                    if (const auto uid = mapping.ConditionHubMapping.find(quest.QuestIndex);
                        quest.isDone && uid != mapping.ConditionHubMapping.end())
                        status.data.push_back({uid->second, true});
        _conditionHubHolder.SetData(mapping.QuestId, std::move(status));
    }
    _conditionHubHolder.Save();
}

void ChapterDataMigration3::DeleteSources()
{
    DeleteAll<ChapterData_v3::ChapterDataContainer>(_localDataProvider, chapterPostfixes);
}
