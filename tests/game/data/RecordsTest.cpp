/*
 * Tests the game's records across starts: old progress carried over, apples, settings, item poses,
 * device ids and the remote configuration. A typical test prepares preferences, files or platform
 * answers first, then opens a SaveRun with InstallSavedGame and reads the holders; a second run on
 * the same SaveFolder shows what was kept. Listeners report through Tell, and Story hands back the
 * words told since it was last asked, so one comparison checks both the order and the absence of
 * extra calls.
 */
#include "engine/platform/Preferences.h"
#include "engine/scene/Assets.h"
#include "game/DataMigrations.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/inventory/ItemType.h"
#include "game/player/ItemDataSaverHolder.h"
#include "tests/Story.h"
#include "tests/game/data/SavedGame.h"

namespace
{
    // The first start converts the old preferences and files, and the second must find the same
    // result without converting again.
    TEST(Migrations, CarryOldProgressOverOnce)
    {
        const SaveFolder folder;
        Preferences::SetInt("PolicyAccept", 3);
        Preferences::SetText("DifficultyMode", "Hard");
        Preferences::SetText("LastVisitedLevel", "Level2");
        // Writes an old file through the storage services alone. With no migration installed in
        // this container, the files are all in place before the first one runs.
        const auto old = [&](const std::string& name, const std::string& text)
        {
            FrameLoop loop;
            Container container;
            DataSystemInstaller().Install(container);
            container.Resolve<ILocalDataProvider>().SaveText(name, text, PathType::Persistent, {}, {});
        };
        // Three entries are to give two locks: 5 is locked and arrives as not unlocked, 2 has no
        // isLocked and arrives as unlocked, and 99 is dropped.
        old("LockData_Level1_locks", R"({"locks": [{"index": 5, "isLocked": true}, {"index": 2}, {"index": 99}]})");
        old("ChapterDataContainer_Level2", R"({"ChaptersData": [
            {"ChapterName": "BasementChapter", "QuestsData": [{"QuestIndex": 11, "isDone": true},
                {"QuestIndex": 12, "isDone": true}, {"QuestIndex": 3}]},
            {"ChapterName": "Other", "QuestsData": [{"QuestIndex": 0, "isDone": true}]}]})");
        // A text that is no JSON must not keep the other files from being carried over.
        old("ChapterDataContainer_Level1", "damaged");
        for (int start = 0; start < 2; ++start)
        {
            SaveRun run(InstallSavedGame);
            const auto& locks = run.container.Resolve<LockDataHolder>().Data().elements;
            ASSERT_EQ(locks.size(), 2u);
            EXPECT_EQ(locks[0], (LockSavedDataElement{"1a2efc2f-3905-4e1d-b938-db4470a9412e", false}));
            EXPECT_TRUE(locks[1].isUnlocked);
            const auto& hubs = run.container.Resolve<ConditionHubHolder>().GetData(8).data;
            ASSERT_EQ(hubs.size(), 1u);
            EXPECT_EQ(hubs[0].uid, "dceaad4d-489a-42ab-8ef7-25055a98bd94");
            EXPECT_TRUE(run.container.Resolve<GlobalDataHolder>().Data().privacyPolicyAccepted);
            EXPECT_EQ(run.container.Resolve<PlayerDataHolder>().Data().lastLevelName, "Level2");
            EXPECT_EQ(run.container.Resolve<DifficultyDataHolder>().GetCurrentDifficultyMode(), DifficultyMode::Hard);
            // The first start uses up the 3, so 0 is read. The loop then sets 1, and the second
            // start must leave that 1 alone, which matches the value of start both times.
            EXPECT_EQ(Preferences::GetInt("PolicyAccept"), start);
            EXPECT_TRUE(Preferences::Has("LastVisitedLevel"));
            EXPECT_FALSE(Files::Exists(folder.Slot("LockData_Level1_locks")));
            Preferences::SetInt("PolicyAccept", 1); // a second start must not look at it
        }
        Log::TakeProblems();
    }

    // Without their status record the migrations meet the old preferences again. Level3 and the
    // saved lock are newer than those and must win over Level2.
    TEST(Migrations, LeaveProgressAloneWhenTheirRecordIsLost)
    {
        const SaveFolder folder;
        Preferences::SetText("LastVisitedLevel", "Level2"); // never deleted
        Preferences::SetText("DifficultyMode", "Hard");
        SaveRun(InstallSavedGame).Step();
        {
            SaveRun run(InstallSavedGame);
            run.container.Resolve<PlayerDataHolder>().Data().lastLevelName = "Level3";
            run.container.Resolve<LockDataHolder>().SaveLock("cellar", true);
            run.container.Resolve<LockDataHolder>().SaveOpenAtOnce(""); // one that nobody has to remember
        }
        // Deletes by prefix, so that no other file of the same record can stand in for the lost
        // one. The runs above have ended by now and cannot write it again.
        for (const std::string& name : Files::List(folder.path / "AppData"))
            if (name.starts_with("MigrationStatuses"))
                Files::Delete(folder.path / "AppData" / name);
        SaveRun run(InstallSavedGame);
        EXPECT_EQ(run.container.Resolve<PlayerDataHolder>().Data().lastLevelName, "Level3");
        EXPECT_EQ(run.container.Resolve<PlayerDataHolder>().Data().currentDifficulty, "Hard");
        EXPECT_EQ(run.container.Resolve<LockDataHolder>().Data().elements.size(), 1u);
    }

    TEST(GoldenApples, SurviveRestartsAndNeverOverflow)
    {
        const SaveFolder folder;
        Preferences::SetInt("GoldenApples", 250);
        Bytes key;
        // Each value is what the run before left. 250 comes from the preference; taking 300 stops
        // at 0; adding the largest int to 0 gives that int, and 5 more leave it there. The last
        // run adds to a full balance again.
        for (const int wanted : {250, 0, std::numeric_limits<int>::max()})
        {
            SaveRun run(InstallSavedGame);
            auto& apples = run.container.Resolve<ProtectedDataHolder>();
            // The exchange returns the key of the run before and keeps the present one, so every
            // start must show a key that differs from its predecessor.
            EXPECT_NE(apples.Data().key, std::exchange(key, apples.Data().key));
            EXPECT_EQ(apples.GetApples(), wanted);
            apples.AddApples(wanted == 250 ? -300 : std::numeric_limits<int>::max());
            apples.AddApples(wanted == 250 ? 0 : 5);
        }
        // The old preference is used up, so a later start cannot pay the 250 in again.
        EXPECT_EQ(Preferences::GetInt("GoldenApples"), 0);
    }

    struct AppleEvents : Implements<IEventFactory>,
                         IEventSourceItemResourceAe::IAnalyticsHandler,
                         IEventSourceSpecialOfferResourceAe::IAnalyticsHandler
    {
        std::vector<IAnalyticsHandlerBase*> Create(const TypeId& eventType) override
        {
            // Types are recognised by the address of their TypeId, not by comparing contents. For
            // an event outside this list the factory offers no handler.
            const TypeId* const known[] = {&typeId<IEventSourceItemResourceAe>, &typeId<IEventSinkItemResourceAe>,
                &typeId<IEventSourceSpecialOfferResourceAe>};
            if (std::find(std::begin(known), std::end(known), &eventType) == std::end(known))
                return {};
            // The class has two handler bases, so the cast states which one the pointer goes
            // through. The same pointer is returned for the offer event.
            return {static_cast<IEventSourceItemResourceAe::IAnalyticsHandler*>(this)};
        }
        void Handle(Analytics::ResourceCurrency, int amount, Analytics::ItemType, Analytics::ItemId itemId) override
        {
            Tell(boost::describe::enum_to_string(itemId, "?") + std::to_string(amount));
        }
        void Handle(Analytics::ResourceCurrency, int amount) override { Tell("offer" + std::to_string(amount)); }
    };

    TEST(GoldenApples, TellWindowsAndAnalytics)
    {
        const SaveFolder folder;
        SaveRun run(InstallSavedGame);
        AppleEvents events;
        run.container.Resolve<AnalyticProvider>().Add({&events});
        auto& apples = run.container.Resolve<IApplesHolder>();
        apples.OnApplesChange.Add(&events, [&] { Tell("=" + std::to_string(apples.GetGoldenApplesCount())); });
        apples.OnApplesAdd.Add(&events, [](int amount) { Tell("+" + std::to_string(amount)); });
        apples.OnApplesReduce.Add(&events, [](int amount) { Tell("-" + std::to_string(amount)); });
        apples.AddGoldenApples(20, Analytics::ItemType::Play, Analytics::ItemId::Wheel);
        apples.AddGoldenApples(10, nullptr);
        apples.AddGoldenApples(5, SkinRarity::EPIC);
        apples.ReduceGoldenApples(100, Analytics::ItemType::Play, Analytics::ItemId::GetHint);
        // Adding tells the new balance, then the amount, then analytics; reducing tells analytics
        // first. The 5 given with a rarity reach no analytics handler. Taking 100 from 35 stops at
        // 0, yet both listeners hear the full 100.
        EXPECT_EQ(Story(), "=20 +20 Wheel20 =30 +10 offer10 =35 +5 GetHint100 =0 -100");
        // The provider was given a pointer to events, which is destroyed before run, so it has to
        // be taken out here.
        run.container.Resolve<AnalyticProvider>().Remove({&events});
    }

    TEST(Settings, DefaultsClampsAndNotices)
    {
        const SaveFolder folder;
        {
            SaveRun run(InstallSavedGame);
            auto& settings = run.container.Resolve<SettingsHolder>();
            EXPECT_FLOAT_EQ(settings.Sensitivity(), 0.36f);
            settings.OnMusicChange.Add(&settings, [](bool isOn) { Tell(isOn ? "on" : "off"); });
            settings.OnMusicVolumeChange.Add(&settings, [](float volume) { Tell(std::to_string(int(volume * 10))); });
            settings.SetMusic(true);
            settings.SetMusicVolume(1);
            settings.SetMusicVolume(0.3f);
            // Volume 1 is what a run begins with, so setting it tells nothing; 0.3 is told as 3.
            EXPECT_EQ(Story(), "on 3");
            settings.SetSensitivity(0.09f);
            EXPECT_FLOAT_EQ(settings.ClampedSensitivity(), 0.05f);
            settings.SetSensitivity(1);
            EXPECT_FLOAT_EQ(settings.ClampedSensitivity(), 0.55f);
            settings.SetControlsUIOpacity(0.1f);
        }
        // A new run shows which settings were kept: the opacity of 0.1 was, and is raised to 0.2
        // when read clamped, while the volume of 0.3 was not.
        SaveRun run(InstallSavedGame);
        auto& settings = run.container.Resolve<SettingsHolder>();
        EXPECT_FLOAT_EQ(settings.ControlsUIOpacityClamped(), 0.2f);
        EXPECT_FLOAT_EQ(settings.MusicVolume(), 1) << "every start runs at full volume";
    }

    TEST(ItemPoses, AreStoredAtOnce)
    {
        const SaveFolder folder;
        SaveRun run(InstallSavedGame);
        run.container.Resolve<ItemDataSaverHolder>().Add("box", {1, 2, 3}, {});
        // Loads from storage while the run is still open and before any frame has passed, so the
        // pose must have been written by Add itself.
        const auto stored = run.container.Resolve<ILocalDataProvider>().Load<ItemDataContainer>(PathType::Persistent);
        ASSERT_EQ(stored.Items.size(), 1u) << "a killed game would lose it";
        EXPECT_EQ(stored.Items.front().Position, Vector3(1, 2, 3));
    }

    TEST(DeviceIdHolder, TellsTheFirstEntranceOfABlogger)
    {
        const SaveFolder folder;
        DeviceIdHolder holder;
        // This device's id counts as a first entrance the first time it is listed and no longer
        // the second time. Once the lists are gone, its role is Player again.
        holder.SetDeviceIds({{"someone", "", Device::GetId()}});
        EXPECT_TRUE(holder.IsFirstEntrance);
        EXPECT_EQ(holder.GetCache()->size(), 3u);
        holder.SetDeviceIds({{Device::GetId()}});
        EXPECT_FALSE(holder.IsFirstEntrance);
        holder.SetDeviceIds({});
        EXPECT_EQ(holder.GetRoleById(Device::GetId()), RoleType::Player);
        EXPECT_EQ(holder.GetCache()->size(), 1u);
        EXPECT_NE(Device::GetId(), Device::GetSecret());
    }

    // The platform object is shared by the tests of a process, so the destructor restores its
    // answers even when an ASSERT leaves early. Declare it before the SaveRun, so that the run
    // ends first. A const PlatformAnswers can still change the platform, as constness does not
    // pass through a reference.
    struct PlatformAnswers
    {
        CloudPlatform& platform = CloudPlatform::Current();
        ~PlatformAnswers()
        {
            platform.dependencies = platform.core = platform.fetch = ServiceAnswer::Success;
            platform.isOnline = true;
            platform.remoteValues.clear();
        }
    };

    TEST(Configuration, BecomesReadyWhateverTheServicesAnswer)
    {
        const PlatformAnswers answers;
        CloudPlatform& platform = answers.platform;
        const std::vector<std::function<void()>> cases = {[] {}, [&] { platform.isOnline = false; },
            [&] { platform.fetch = ServiceAnswer::Never; }, [&] { platform.core = ServiceAnswer::Failure; },
            [&] { platform.dependencies = ServiceAnswer::Failure; }};
        for (const auto& prepare : cases)
        {
            const SaveFolder folder;
            prepare();
            SaveRun run(InstallSavedGame);
            run.container.Resolve<CloudServicesFacade>().Init();
            // Bounds the wait at 1000 frames, since one of the cases has a fetch that never
            // answers.
            for (int i = 0; i < 1000 && !run.container.Resolve<GameScripts::Configs::IConfigHolder>().IsInit(); ++i)
                run.Step();
            const auto& settings = run.container.Resolve<DifficultyDataHolder>().GetCurrentDifficultySettings();
            EXPECT_GT(settings.stunnedDuration, 0);
            EXPECT_GT(settings.viewAngle, 0);
        }
        Log::TakeProblems();
    }

    struct ConfigWatcher : Object, ZelkGroup::Configs::IConfigObserver<AbConfig, QuestsConfigs>
    {
        void SetConfig1(const AbConfig& config) override
        {
            // Told before the throw, so the story shows the call even when the observer fails.
            Tell(config.tutorialHotStart ? "hot" : "cold");
            if (isFailing)
                throw std::runtime_error("an observer fails");
        }
        void SetConfig2(const QuestsConfigs& config) override { Tell(std::to_string(config.hintApplesPrice)); }
        bool isFailing = false;
    };

    TEST(Configuration, ObserversHearEveryArrival)
    {
        const SaveFolder folder;
        const PlatformAnswers answers;
        SaveRun run(InstallSavedGame);
        auto& config = run.container.Resolve<ZelkGroup::Configs::IConfigHolder>();
        ConfigWatcher first, second;
        first.isFailing = true;
        config.Attach(first);
        // Attached twice on purpose: the story below holds one \"cold\", not two.
        config.Attach(first);
        EXPECT_EQ(Story(), "") << "not before there is an outcome";
        run.container.Resolve<CloudServicesFacade>().Init();
        run.Step(20);
        // The 50 arrives although SetConfig1 of the same observer has just thrown, so a failure
        // must not stop the next configuration.
        EXPECT_EQ(Story(), "cold 50");
        EXPECT_TRUE(config.IsInit()) << "one failing observer spoils nothing";
        config.Attach(second);
        EXPECT_EQ(Story(), "cold 50") << "at once from now on";
        config.Detach(first);
        answers.platform.AnnounceValues({{"AbConfig", R"({"correctParseMarker": true, "tutorialHotStart": true})"},
            {"QuestsConfigs", R"({"hintApplesPrice": 1})"}});
        run.Step(5);
        EXPECT_EQ(Story(), "hot 50") << "a text without the marker is none of ours: the local one serves";
        answers.platform.AnnounceError("no line");
        run.Step(5);
        EXPECT_EQ(Story(), "") << "an announcement that fails changes nothing";
        Log::TakeProblems();
    }

    TEST(Configuration, OneBadTextSpoilsNoOtherKey)
    {
        const SaveFolder folder;
        const PlatformAnswers answers;
        // The remote texts are good, out of range, cut off or without the marker. 99999999999 does
        // not fit a 32-bit int, so the local reward of 300 is told. The Hard settings lack the
        // marker, so their viewAngle of 1 is ignored and the local 65 is read. The Normal settings
        // are accepted whole, and the viewAngle they leave out becomes 0.
        answers.platform.remoteValues
            = {{"DifficultySettingsNormal", R"({"correctParseMarker": true, "stunnedDuration": 3})"},
                {"CommonConfig", R"({"correctParseMarker": true, "firstEnterReward": 99999999999})"}, {"AbConfig", "{"},
                {"SlotsConfig", "{}"}, {"DifficultySettingsHard", R"({"viewAngle": 1})"},
                {"VersionConfig", R"({"correctParseMarker": true, "version": "9.0"})"}};
        SaveRun run(InstallSavedGame);
        auto& config = run.container.Resolve<GameScripts::Configs::IConfigHolder>();
        config.CommonConfigEvent.Add(
            &run.container, [](const CommonConfig& common) { Tell(std::to_string(common.firstEnterReward)); });
        config.VersionDataEvent.Add(&run.container, [](const VersionConfig& version) { Tell(version.version); });
        run.container.Resolve<CloudServicesFacade>().Init();
        run.Step(20);
        EXPECT_EQ(Story(), "9.0 300") << "the local text serves where the remote one is malformed";
        EXPECT_FALSE(config.SlotsConfig().inventorySlotConfigs.empty()) << "nor where the marker is missing";
        auto& difficulty = run.container.Resolve<DifficultyDataHolder>();
        EXPECT_EQ(difficulty.GetCurrentDifficultySettings().stunnedDuration, 3);
        EXPECT_EQ(difficulty.GetCurrentDifficultySettings().viewAngle, 0) << "a remote text replaces the local one";
        difficulty.SetDifficultyLevel(DifficultyMode::Hard);
        EXPECT_EQ(difficulty.GetCurrentDifficultySettings().viewAngle, 65);
        EXPECT_EQ(difficulty.GetCurrentDifficultySettings().rebornSettings.rebornPrice, 150);
        Log::TakeProblems();
    }

    TEST(Configuration, EveryLocalTextIsWhole)
    {
        // Reads one local text into a fresh record. The strict reading collects its problems in a
        // list, so a failure prints what is wrong.
        const auto check = []<class Record>(const char* key, Record record)
        {
            JsonReading reading;
            reading.source = std::string("RemoteConfigs/") + key;
            reading.isStrict = true;
            Records::ReadText(Assets::LoadText(std::string("RemoteConfigs/") + key), reading,
                [&](const JsonIn& in) { Records::Read(in, record); });
            EXPECT_EQ(reading.problems, std::vector<std::string>());
            EXPECT_TRUE(record.correctParseMarker) << key;
        };
// GAME_CONFIGURATION applies this macro to its entries, so a configuration added there is checked
// here without another line. The getter and the event are not used.
#define KEY(key, getter, Record, event) check(key, ::Record());
        GAME_CONFIGURATION(KEY)
#undef KEY
    }

    TEST(VersionConfig, ComparesAsVersions)
    {
        const struct
        {
            const char* required;
            bool isUpToDate;
        } cases[] = {{"1.0.0", true}, {"1", true}, {"0.9.5", true}, {"1.0.1", false}, {"1.0.0.1", false}, {"2", false},
            {"", true}, {"new", true}, {"1..2", true}};
        for (const auto& each : cases)
            EXPECT_EQ((VersionConfig{true, each.required}.IsUpToDate()), each.isUpToDate) << each.required;
    }
}
