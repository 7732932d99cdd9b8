#include "game/data/DataHolder.h"
#include "engine/base/Random.h"
#include "tests/Story.h"
#include "tests/game/data/SaveFolder.h"

#include <fstream>
#include <sys/wait.h>

namespace
{
    struct Purse
    {
        int coins = 0;
        std::string note;
        std::optional<std::string> owner;
        std::vector<int> history;
        float weight = 0;
        bool operator==(const Purse&) const = default;
    };
    BOOST_DESCRIBE_STRUCT(Purse, (), (coins, note, owner, history, weight))

    struct PurseHolder : Extends<DataHolder<Purse>>
    {
        using Extends::Extends;
        Purse CreateDefault() const override
        {
            Purse purse;
            purse.coins = 7;
            return purse;
        }
    };
    struct Watcher : Object, IDataObserver<Purse>
    {
        void Update(const Purse& subject) override { Tell(std::to_string(subject.coins)); }
    };

    void InstallPurse(Container& container)
    {
        container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();
        BindDataHolder<PurseHolder, Purse>(container);
    }
    int CoinsAtStart()
    {
        SaveRun run(InstallPurse);
        return run.container.Resolve<PurseHolder>().Data().coins;
    }

    TEST(DataHolder, WritesOneFrameAfterAChangeAndTakesSlotsInTurn)
    {
        const SaveFolder folder;
        {
            SaveRun run(InstallPurse);
            PurseHolder& purse = run.container.Resolve<PurseHolder>();
            EXPECT_TRUE(Files::Exists(folder.Slot("Purse1"))) << "a fresh default is written at once";
            Watcher watcher;
            purse.Attach(watcher);
            run.Step(3);
            EXPECT_EQ(Story(), "7") << "read, but not changed";
            for (int i = 0; i < 10; ++i)
                ++purse.Data().coins;
            EXPECT_FALSE(Files::Exists(folder.Slot("Purse2")));
            run.Step();
            EXPECT_TRUE(Files::Exists(folder.Slot("Purse2")));
            purse.Data().weight = std::numeric_limits<float>::quiet_NaN();
            run.Step(5);
            EXPECT_EQ(Story(), "17 17") << "a number that never equals itself is written once";
            purse.Data().coins = 20; // in the last frame of the run
        }
        EXPECT_EQ(CoinsAtStart(), 20);
    }

    TEST(DataHolder, DamagedSlotsGiveWayToTheNewestReadableOne)
    {
        const auto damage = [](const Files::Path& path, int kind)
        {
            std::string text = Files::Read(path).text;
            if (kind == 0)
                text.resize(text.size() / 2);
            else if (kind == 1)
                text[20] = char(text[20] ^ 4);
            else
                text.clear();
            std::ofstream(path, std::ios::binary) << text;
        };
        for (int kind = 0; kind < 3; ++kind)
        {
            const SaveFolder folder;
            {
                SaveRun run(InstallPurse);
                for (const int coins : {1, 2, 3, 4}) // slots 2, 0, 1, 2
                {
                    run.container.Resolve<PurseHolder>().Data().coins = coins;
                    run.Step(2);
                    ::usleep(10000); // file times tell the newest
                }
            }
            damage(folder.Slot("Purse2"), kind);
            EXPECT_EQ(CoinsAtStart(), 3);
            EXPECT_TRUE(Files::Exists(folder.Slot("Purse2").string() + ".broken")) << "set aside, not deleted";
            damage(folder.path / "AppData/Registries.data", kind);
            EXPECT_EQ(CoinsAtStart(), 3) << "without the registry the newest counts";
            damage(folder.Slot("Purse1"), kind);
            EXPECT_EQ(CoinsAtStart(), 2);
            Files::Delete(folder.Slot("Purse0"));
            EXPECT_EQ(CoinsAtStart(), 7);
        }
        Log::TakeProblems();
    }

    TEST(DataHolder, AFullDiskCostsNothingThatWasWritten)
    {
        const SaveFolder folder;
        {
            SaveRun run(InstallPurse);
            PurseHolder& purse = run.container.Resolve<PurseHolder>();
            purse.Data().coins = 30;
            run.Step(2);
            Files::refuseWrites = [](const Files::Path&) { return true; };
            purse.Data().coins = 31;
            run.Step(2);
            EXPECT_FALSE(run.container.Resolve<RegistryHolder>().Flush());
            {
                SaveRun second(InstallPurse);
                EXPECT_EQ(second.container.Resolve<PurseHolder>().Data().coins, 30);
            }
            Files::refuseWrites = nullptr;
            purse.Data(); // the next touch tries again
            run.Step(2);
        }
        EXPECT_EQ(CoinsAtStart(), 31);
        Log::TakeProblems();
    }

    // The child raises a counter in two records, frame by frame, and tells each written state through a pipe until it
    // is killed. The next start reads the last or the last but one written state of both.
    TEST(DataHolder, SurvivesBeingKilledAtAnyMoment)
    {
        const SaveFolder folder;
        {
            const SaveRun run(InstallPurse);
        }
        int last = 7;
        for (int round = 0; round < 100; ++round)
        {
            int pipe[2];
            ASSERT_EQ(::pipe(pipe), 0);
            const pid_t child = ::fork();
            if (child == 0)
            {
                SaveRun run(InstallPurse);
                PurseHolder& purse = run.container.Resolve<PurseHolder>();
                for (;;)
                {
                    ++purse.Data().coins;
                    purse.Data().history.assign(200, purse.Data().coins);
                    run.Step();
                    const int written = purse.Data().coins;
                    if (::write(pipe[1], &written, sizeof(written)) < 0)
                        ::_exit(1);
                }
            }
            ::close(pipe[1]);
            int written = last;
            ASSERT_EQ(::read(pipe[0], &written, sizeof(written)), ssize_t(sizeof(written)));
            ::usleep(useconds_t(Random::Range(0, 3000)));
            ::kill(child, SIGKILL);
            ::waitpid(child, nullptr, 0);
            while (::read(pipe[0], &written, sizeof(written)) == ssize_t(sizeof(written)))
                ;
            ::close(pipe[0]);
            const int found = CoinsAtStart();
            ASSERT_GE(found, written - 1) << "round " << round;
            ASSERT_LE(found, written + 1);
            last = found;
        }
    }
}
