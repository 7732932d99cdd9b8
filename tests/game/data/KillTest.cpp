/*
 * Checks that saved progress survives a process that ends at an arbitrary moment. Three of the
 * four tests fork: the child plays on a SaveFolder until SIGKILL or its own _exit stops it, then
 * the parent opens a new SaveRun on the same folder and judges what it loads. The fourth test
 * empties single files instead. The parent ends its own run before it forks, so that its container
 * has closed and the files are at rest.
 */
#include "engine/base/Random.h"
#include "engine/platform/Preferences.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/SceneController.h"
#include "game/data/MultiStorageDataHolder.h"
#include "game/data/records/ProtectedDataHolder.h"
#include "game/level/locks/LockDataHolder.h"
#include "tests/game/data/SavedGame.h"

#include <gtest/gtest.h>

#include <csignal>
#include <fstream>
#include <sys/wait.h>

namespace
{
    // Carries proof of its own wholeness: Filled(7) holds 7 and a hundred sevens, so a mixture of
    // two writes disagrees with itself. A default Tally has no copies, so a record that fell back
    // to its default fails IsWhole too.
    struct Tally
    {
        int count = 0;
        std::vector<int> copies; // a torn record would show
        bool operator==(const Tally&) const = default;
        bool IsWhole() const
        {
            return copies.size() == 100 && std::all_of(copies.begin(), copies.end(), [&](int c) { return c == count; });
        }
    };
    BOOST_DESCRIBE_STRUCT(Tally, (), (count, copies))
    Tally Filled(int count) { return {count, std::vector<int>(100, count)}; }

    // Its one storage bears the name that Write and ReadAtStart pass, so the three places change
    // together.
    struct TallyStore : Extends<MultiStorageDataHolder<Tally>>
    {
        using Extends::Extends;
        Tally CreateDefault() const override { return {}; }
        std::vector<DataStorageInfo> GetDataStorageInfos() const override { return {{"_store"}}; }
    };

    // Records that change every frame, every second and every fifth one, a store without slots, the apples.
    constexpr int periods[] = {1, 2, 5, 1, 1}, recordCount = 5;
    void InstallTallies(Container& container)
    {
        container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();
        // The order matters: Write and ReadAtStart take these holders from ResolveAll by position,
        // to match the first three entries of periods.
        for (const char* folder : {"a", "b", "c"})
            BindDataHolder<Tally>(container, folder);
        container.Bind<FilenameHashProvider>().To<FilenameHashProvider>();
        container.Bind<TallyStore>().To<TallyStore>().Eager();
        BindDataHolder<ProtectedDataHolder, ProtectedData>(container);
    }
    // Changes a tally when its period divides the count: at 10 all three, at 12 the first two, at
    // 13 the first alone. The store and the apples follow at every call.
    void Write(Container& container, int count)
    {
        const auto tallies = container.ResolveAll<DataHolder<Tally>>();
        for (int i = 0; i < 3; ++i)
            if (count % periods[i] == 0)
                tallies[std::size_t(i)]->Data() = Filled(count);
        container.Resolve<TallyStore>().Save(Filled(count), PathType::Persistent, "_store", true);
        auto& apples = container.Resolve<ProtectedDataHolder>();
        apples.AddApples(count - apples.GetApples());
    }
    // Reads through a new start of the storage and returns the counts in the order of periods. The
    // records must have been written before, as IsWhole refuses a default.
    std::array<int, recordCount> ReadAtStart()
    {
        SaveRun run(InstallTallies);
        std::array<int, recordCount> found{};
        int i = 0;
        for (DataHolder<Tally>* tally : run.container.ResolveAll<DataHolder<Tally>>())
        {
            EXPECT_TRUE(tally->Data().IsWhole());
            found[std::size_t(i++)] = tally->Data().count;
        }
        const Tally& stored = run.container.Resolve<TallyStore>().Load(PathType::Persistent, "_store");
        EXPECT_TRUE(stored.IsWhole());
        found[3] = stored.count;
        found[4] = run.container.Resolve<ProtectedDataHolder>().GetApples();
        return found;
    }

    // Runs `play` in a process of its own and kills it after a random time: sometimes while it starts, mostly after it
    // has written to the pipe. What it wrote last comes back.
    template <class Play>
    int RunAndKill(bool isEarly, const Play& play)
    {
        int pipe[2];
        if (::pipe(pipe) != 0)
            throw std::runtime_error("no pipe");
        const pid_t child = ::fork();
        // The child leaves by _exit because an ordinary return would run the destructor of its
        // copied SaveFolder and delete the folder the parent still needs.
        if (child == 0)
        {
            play(pipe[1]);
            ::_exit(0);
        }
        ::close(pipe[1]);
        // -1 means that the child reported nothing. A late kill first blocks here until one count
        // arrives, so the start is over by then; an early kill goes straight to its random wait.
        int last = -1, next = 0;
        if (!isEarly && ::read(pipe[0], &next, sizeof(next)) == ssize_t(sizeof(next)))
            last = next;
        ::usleep(useconds_t(Random::Range(0, isEarly ? 40000 : 25000)));
        ::kill(child, SIGKILL);
        ::waitpid(child, nullptr, 0);
        // The child is dead and the parent's write end is closed, so this drains the pipe and then
        // gets 0 instead of blocking.
        while (::read(pipe[0], &next, sizeof(next)) == ssize_t(sizeof(next)))
            last = next;
        ::close(pipe[0]);
        return last;
    }

    // Side by side, each in a folder of its own.
    struct Kill : testing::TestWithParam<int>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Lane, Kill, testing::Range(0, 8));

    TEST_P(Kill, CostsNoRecordMoreThanItsLastState)
    {
        const SaveFolder folder;
        {
            SaveRun run(InstallTallies);
            Write(run.container, 10);
        }
        std::array<int, recordCount> before = ReadAtStart();
        for (int round = 1; round <= 25; ++round)
        {
            // Rounds begin 10000 apart, which keeps leftovers of the round before distinct from
            // new counts. Each beginning is divisible by 1, 2 and 5, so the first Write changes
            // every record.
            const int begin = round * 10000;
            const int written = RunAndKill(round % 4 == 0,
                [&](int pipe)
                {
                    SaveRun run(InstallTallies);
                    for (int count = begin;; ++count)
                    {
                        if (count % 20 == 0)
                            run.container.Resolve<RegistryHolder>().FlushAside();
                        Write(run.container, count);
                        // The frame runs before the count is reported, because the parent takes a
                        // reported count as saved, give or take one change.
                        run.Step();
                        if (::write(pipe, &count, sizeof(count)) < 0)
                            return;
                    }
                });
            const std::array<int, recordCount> found = ReadAtStart();
            for (std::size_t i = 0; i < recordCount; ++i)
            {
                // With 10007 reported and a period of 5, last is 10005, previous 10000 and next
                // 10010. With 10003, last is begin itself, so previous is what the round before
                // left. With nothing reported, the record is either untouched or already at begin.
                const int period = periods[i], last = written < 0 ? before[i] : written - written % period;
                const int previous = written < 0 || last == begin ? before[i] : last - period;
                const int next = written < 0 ? begin : last + period; // on its way when the end came
                ASSERT_TRUE(found[i] == last || found[i] == previous || found[i] == next)
                    << "round " << round << ", record " << i << ": read " << found[i] << " after " << last;
            }
            // A later round that reports nothing is measured against what was really read here.
            before = found;
        }
        Log::TakeProblems();
    }

    // Forty kills during the start, where old preferences and an old lock file are taken over,
    // must still let the last run find everything, with the 250 apples neither lost nor added
    // twice.
    TEST(KillAtStart, LosesNoOldProgress)
    {
        const SaveFolder folder;
        Preferences::SetText("DifficultyMode", "Hard");
        Preferences::SetText("LastVisitedLevel", "Level2");
        Preferences::SetInt("GoldenApples", 250);
        {
            FrameLoop loop;
            Container container;
            DataSystemInstaller().Install(container);
            container.Resolve<ILocalDataProvider>().SaveText(
                "LockData_Level1_locks", R"({"locks": [{"index": 2}]})", PathType::Persistent, {}, {});
        }
        for (int round = 0; round < 40; ++round)
            RunAndKill(true,
                [](int)
                {
                    SaveRun run(InstallSavedGame);
                    run.container.Resolve<ProtectedDataHolder>().GetApples();
                    run.Step(3);
                });
        SaveRun run(InstallSavedGame);
        EXPECT_EQ(run.container.Resolve<PlayerDataHolder>().Data().lastLevelName, "Level2");
        EXPECT_EQ(run.container.Resolve<DifficultyDataHolder>().GetCurrentDifficultyMode(), DifficultyMode::Hard);
        EXPECT_EQ(run.container.Resolve<ProtectedDataHolder>().GetApples(), 250);
        EXPECT_EQ(run.container.Resolve<LockDataHolder>().Data().elements.size(), 1u);
        Log::TakeProblems();
    }

    void InstallNewGame(Container& container)
    {
        InstallSavedGame(container);
        container.Bind<IPublisher<>, GameProgressCtrl>().To<GameProgressCtrl>().Eager();
        container.Install<EventAggregatorInstaller>();
    }
    struct Progress
    {
        std::size_t locks, doors;
        std::optional<std::string> level;
        bool canContinue;
    };
    Progress ProgressAtStart()
    {
        SaveRun run(InstallNewGame);
        // Naming the base class in the call below reaches its Load directly, past any override in
        // SaveComponentDataHolder.
        auto& stores = run.container.Resolve<SaveComponentDataHolder>();
        return {run.container.Resolve<LockDataHolder>().Data().elements.size(),
            stores.MultiStorageDataHolder::Load(PathType::Persistent, "_Level2").locks.size(),
            run.container.Resolve<PlayerDataHolder>().Data().lastLevelName,
            run.container.Resolve<GlobalDataHolder>().Data().savesVersion == GlobalDataHolder::CURRENT_SAVES_VERSION};
    }

    TEST(NewGame, CanBeContinuedWithOneDamagedFile)
    {
        const SaveFolder folder;
        {
            SaveRun run(InstallNewGame);
            run.Step(2);
            run.container.Resolve<SceneController>().SetTrialLevel("TestScene");
            run.container.Resolve<GameProgressCtrl>().StartNewGame();
            run.Step(3);
        }
        for (const char* slot : {"GlobalData0", "GlobalData1", "GlobalData2"})
        {
            // Its constructor makes it the persistent folder, so ProgressAtStart reads the copy;
            // its destructor deletes the copy and puts the first folder back.
            const SaveFolder damaged;
            std::filesystem::copy(folder.path, damaged.path, std::filesystem::copy_options::recursive);
            std::ofstream(damaged.Slot(slot), std::ios::trunc);
            EXPECT_TRUE(ProgressAtStart().canContinue) << slot;
        }
        Log::TakeProblems();
    }

    // Killed at each of its writes in turn: what can be continued afterwards is all old, or all new.
    TEST(KillInNewGame, LeavesNoHalfOfTheOldOne)
    {
        constexpr int killed = 9;
        int halves = 0;
        bool isOver = false;
        // The number of writes need not be known: if a new game made 12, passes 0 to 11 would end
        // in a kill and pass 12 would run through and end the loop.
        for (int write = 0; !isOver; ++write)
        {
            const SaveFolder folder;
            {
                SaveRun run(InstallNewGame);
                run.container.Resolve<LockDataHolder>().SaveLock("cellar", true);
                run.container.Resolve<PlayerDataHolder>().Data().lastLevelName = "Level2";
                run.container.Resolve<SaveComponentDataHolder>().MultiStorageDataHolder::Save(
                    {{{1, true}}}, PathType::Persistent, "_Level2", true);
                run.Step(2);
            }
            const pid_t child = ::fork();
            if (child == 0)
            {
                SaveRun run(InstallNewGame);
                run.Step(2);
                // Set after the first two frames, so writes of the start do not count. With write
                // at 2, two writes pass and the third one exits. The hook exists in the child's
                // memory alone, so the parent can go on writing.
                Files::refuseWrites = [left = write](const Files::Path&) mutable
                {
                    if (left-- == 0)
                        ::_exit(killed);
                    return false;
                };
                run.container.Resolve<SceneController>().SetTrialLevel("TestScene"); // in place of any level
                run.container.Resolve<GameProgressCtrl>().StartNewGame();
                run.Step(3);
                ::_exit(0);
            }
            int state = 0;
            ::waitpid(child, &state, 0);
            isOver = state == 0;
            // A child that dies by a signal has a state other than 0 but an exit status of 0, so
            // it fails here as well.
            ASSERT_TRUE(isOver || WEXITSTATUS(state) == killed);
            const Progress found = ProgressAtStart();
            const bool isOld = found.locks == 1 && found.doors == 1 && found.level == "Level2";
            const bool isNew = found.locks == 0 && found.doors == 0 && found.level == Scenes::ZuzeRuze;
            // Saves that can be continued must be wholly old or wholly new. Those that cannot are
            // accepted too, but not from a child that ran to its end.
            EXPECT_TRUE(found.canContinue ? isOld || isNew : !isOver) << "killed at write " << write;
            halves += found.canContinue ? 0 : 1;
        }
        EXPECT_GT(halves, 0) << "old levels are deleted between two writes";
        Log::TakeProblems();
    }
}
