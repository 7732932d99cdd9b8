/*
 * Plays out how records survive restarts, damage, full disks, lost keys and power failures. A
 * SaveRun stands for one run of the game on the folder in use and saves what is pending when it
 * ends, so a test changes a record in an inner block and then starts another run, often through
 * CoinsAtStart, to see what comes back. PurseHolder keeps its record in three slots taken in turn,
 * Shelf a file and its predecessor per postfix. Files::refuseWrites and the log are shared by the
 * tests, so those that use them reset the hook and take the logged problems.
 */
#include "game/data/DataHolder.h"
#include "game/data/MultiStorageDataHolder.h"
#include "tests/Story.h"
#include "tests/game/data/SaveFolder.h"

#include <fstream>

namespace
{
    struct Purse
    {
        int coins = 0;
        std::string note;
        std::optional<std::string> owner;
        std::vector<int> history;
        // A float, because NaN never equals itself: a record that holds one compares as changed
        // even with its own copy.
        float weight = 0;
        bool operator==(const Purse&) const = default;
    };
    // Boost.Describe shows only the members listed here to code that walks them, so a new field
    // has to be added to this list as well.
    BOOST_DESCRIBE_STRUCT(Purse, (), (coins, note, owner, history, weight))

    struct PurseHolder : Extends<DataHolder<Purse>>
    {
        using Extends::Extends;
        // 7 differs from the 0 of a plain Purse, so a test can tell this default from an empty
        // record.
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
    // A restart in small: opens a run on the folder in use, reads the coins and ends the run
    // again. A 7 means that the default was made anew or was itself read from a slot.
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
            // Ten changes in one frame make one update and one write: 7 + 10 = 17, and Purse2
            // appears after the step.
            for (int i = 0; i < 10; ++i)
                ++purse.Data().coins;
            EXPECT_FALSE(Files::Exists(folder.Slot("Purse2")));
            run.Step();
            EXPECT_TRUE(Files::Exists(folder.Slot("Purse2")));
            // The first 17 in the story is for the coins, the second for this. Though the record
            // now differs from itself in each of the five frames, no third update follows.
            purse.Data().weight = std::numeric_limits<float>::quiet_NaN();
            run.Step(5);
            EXPECT_EQ(Story(), "17 17") << "a number that never equals itself is written once";
            purse.Data().coins = 20; // in the last frame of the run
        }
        // No step followed the last change, so the end of the run has to have written it.
        EXPECT_EQ(CoinsAtStart(), 20);
    }

    TEST(DataHolder, DamagedSlotsGiveWayToTheNewestReadableOne)
    {
        // Kind 0 cuts the file in half, 1 flips one bit behind the 16 bytes of the header, and 2
        // leaves it empty.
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
            // The default took Purse1, so by now Purse0 holds 2, Purse1 holds 3 and Purse2 holds
            // 4. From here on the best that is left is taken away again and again: the coins fall
            // to 3, then to 2, and at last to the default.
            damage(folder.Slot("Purse2"), kind);
            EXPECT_EQ(CoinsAtStart(), 3);
            EXPECT_TRUE(Files::Exists(folder.Slot("Purse2").string() + ".broken")) << "set aside, not deleted";
            // Without the registry the times of the files decide, which is why the saves above lie
            // 10 milliseconds apart.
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
                // A second run while the first still lives sees what is on the disk: 30, not the
                // 31 in memory.
                SaveRun second(InstallPurse);
                EXPECT_EQ(second.container.Resolve<PurseHolder>().Data().coins, 30);
            }
            Log::TakeProblems();
            run.container.Resolve<RegistryHolder>().SavesRefused.Add(&run.container, [] { Tell("refused"); });
            run.Step(600);
            EXPECT_EQ(Story(), "refused");
            EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>()) << "the log knows already";
            Files::refuseWrites = nullptr;
            run.Step(60); // a second, and nobody touches the record
            // Starts before the outer run ends, so the 31 can't come from the save at that run's
            // end.
            EXPECT_EQ(CoinsAtStart(), 31) << "killed from here on, it is there";
        }
        Log::TakeProblems();
    }

    TEST(DataHolder, ASlotThatIsWholeButWrongComesLastAndIsKept)
    {
        const SaveFolder folder;
        // Goes through the real provider, so the file is properly encrypted and only its contents
        // are wrong. Plain text put at the path would count as damaged instead, which is another
        // case.
        const auto write = [](const char* name, const char* text)
        {
            FrameLoop loop;
            Container container;
            DataSystemInstaller().Install(container);
            container.Resolve<ILocalDataProvider>().SaveText(name, text, PathType::Persistent, {}, {});
        };
        {
            SaveRun run(InstallPurse);
            run.container.Resolve<PurseHolder>().Data().coins = 60;
        }
        write("Purse2", R"({"elements": [], "isOpen": true})"); // another record's, where the newest was
        // The older Purse1 holds the default, and it goes before the newer slot, which can be
        // decrypted but doesn't fit the record.
        EXPECT_EQ(CoinsAtStart(), 7);
        write("Purse2", R"({"coins": {"gold": 80}, "note": "of a newer version"})");
        EXPECT_EQ(CoinsAtStart(), 7);
        for (const char* other : {"Purse0", "Purse1"})
            Files::Delete(folder.Slot(other));
        {
            SaveRun run(InstallPurse);
            PurseHolder& purse = run.container.Resolve<PurseHolder>();
            EXPECT_EQ(purse.Data().note, "of a newer version") << "nothing else is left";
            // With three slots, four saves go round more than once, so one of them has to take
            // Purse2. Flush makes each save happen without a step.
            for (int coins = 1; coins < 5; ++coins)
            {
                purse.Data().coins = coins;
                EXPECT_TRUE(run.container.Resolve<RegistryHolder>().Flush());
            }
        }
        EXPECT_TRUE(Files::Exists(folder.Slot("Purse2").string() + ".unread"))
            << "set aside before it was written over";
        Log::TakeProblems();
    }

    // Each way in which the disk or a file can fail, then a healthy start: nothing that was there is lost.
    TEST(DataHolder, WhatCantBeReadIsKept)
    {
        const SaveFolder folder;
        // The real file waits under .hidden meanwhile. A path that exists but can't be read is
        // another case than one that is missing, and the keys below go through both.
        const auto hide = [](const Files::Path& path, bool isHidden) // a folder in its place can't be read as a file
        {
            const Files::Path hidden = path.string() + ".hidden";
            if (isHidden)
            {
                Files::Rename(path, hidden);
                std::filesystem::create_directory(path);
            }
            else
            {
                Files::DeleteDirectory(path);
                Files::Rename(hidden, path);
            }
        };
        {
            SaveRun run(InstallPurse);
            run.container.Resolve<PurseHolder>().Data().coins = 40;
            run.Step(); // its slot is written, the registry would be a frame later
        }
        EXPECT_EQ(CoinsAtStart(), 40);

        // The key: without it every save would count as damaged, so the game doesn't start.
        const Files::Path keys[] = {folder.path / "installation.key", folder.path / "installation.key.copy"};
        for (const Files::Path& key : keys)
            Files::Rename(key, key.string() + ".lost");
        // Drops the key held in memory, so that the next start has to read the files again. This
        // is needed after each change to the keys.
        Device::Forget();
        EXPECT_THROW(CoinsAtStart(), std::runtime_error);
        EXPECT_FALSE(Files::Exists(keys[0])) << "no new one";
        for (const Files::Path& key : keys)
            Files::Rename(key.string() + ".lost", key);
        for (const Files::Path& key : keys)
            hide(key, true);
        Device::Forget();
        EXPECT_THROW(CoinsAtStart(), std::runtime_error);
        hide(keys[1], false);
        Device::Forget();
        EXPECT_EQ(CoinsAtStart(), 40);
        hide(keys[0], false);
        // A key cut short, as after a write that was broken off: the start uses the copy and
        // writes this file anew from it.
        std::ofstream(keys[0]) << "half a ke";
        Device::Forget();
        EXPECT_EQ(CoinsAtStart(), 40);
        EXPECT_EQ(Files::Read(keys[0]).text, Files::Read(keys[1]).text) << "the damaged copy is mended";

        // A slot: the older one serves meanwhile; unless something is saved, the newest is back at the next start.
        const Files::Path newest = folder.Slot("Purse2");
        // Purse2 holds the 40 and Purse1 the default, so the older slot gives 7. That start saves
        // nothing, which is why 40 is back once the file can be read.
        hide(newest, true);
        EXPECT_EQ(CoinsAtStart(), 7);
        hide(newest, false);
        EXPECT_EQ(CoinsAtStart(), 40);
        // This time something is saved while Purse2 can't be read, so the 8 has to win at the next
        // start.
        hide(newest, true);
        {
            SaveRun run(InstallPurse);
            run.container.Resolve<PurseHolder>().Data().coins = 8;
        }
        EXPECT_EQ(CoinsAtStart(), 8);
        EXPECT_TRUE(Files::Exists(newest) || Files::Exists(newest.string() + ".unread"))
            << "nothing was written over it";
        Log::TakeProblems();
    }

    // With a key and a save of its own each: a coin in the first, two in the second, which is in use.
    struct TwoInstallations
    {
        TwoInstallations()
        {
            // The second comes last, so its folder is the one in use afterwards. Each run writes
            // the default to Purse1 at once and its coins to Purse2 at its end.
            for (const SaveFolder* folder : {&first, &second})
            {
                SaveFolder::Use(folder->path);
                SaveRun run(InstallPurse);
                run.container.Resolve<PurseHolder>().Data().coins = folder == &first ? 1 : 2;
            }
        }
        const SaveFolder first, second;
    };

    TEST(DataHolder, SavesOfAnotherInstallationStayAsTheyAre)
    {
        const TwoInstallations installations;
        const auto& [first, second] = installations;
        const auto listSaves = [&]
        {
            std::set<std::string> names;
            for (const auto& file : std::filesystem::directory_iterator(second.path / "AppData"))
                names.insert(file.path().filename());
            return names;
        };
        // Written with the second installation's key, unlike the files copied below, so it will be
        // the one save there that fits this key.
        const std::string own = Files::Read(second.Slot("Purse1")).text;
        Files::DeleteDirectory(second.path / "AppData");
        std::filesystem::copy(first.path / "AppData", second.path / "AppData");
        std::ofstream(second.path / "AppData/Visit.data") << own; // which none of the copied ones replaces
        const std::set<std::string> copied = listSaves();
        Device::Forget();
        // One save that fits isn't enough to start, since the others would count as damaged. The
        // list of names then shows that nothing was renamed or set aside.
        EXPECT_THROW(CoinsAtStart(), std::runtime_error);
        EXPECT_EQ(listSaves(), copied);
        std::filesystem::copy_file(first.path / "installation.key", second.path / "installation.key",
            std::filesystem::copy_options::overwrite_existing);
        Device::Forget();
        EXPECT_EQ(CoinsAtStart(), 1);

        // An empty file is no sign of another key, so the start isn't refused as it was above, and
        // the default is used.
        for (const std::string& name : copied) // the power failed before anything had reached the disk
            std::ofstream(second.path / "AppData" / name, std::ios::trunc);
        EXPECT_EQ(CoinsAtStart(), 7) << "he can play";
        Log::TakeProblems();
    }

    // Two copies that started together once left two keys, and saves of both.
    TEST(DataHolder, TwoDifferentKeysReadAllSaves)
    {
        const TwoInstallations installations;
        const auto& [first, second] = installations;
        // installation.key is now the first one's, while the .copy still holds the second's own,
        // with which its saves were written.
        std::filesystem::copy_file(first.path / "installation.key", second.path / "installation.key",
            std::filesystem::copy_options::overwrite_existing);
        // The second round shows that the first start didn't put one key over the other, as it
        // does when one is damaged.
        for (int start = 0; start < 2; ++start)
        {
            Device::Forget();
            EXPECT_EQ(CoinsAtStart(), 2);
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(DataHolder, AFirstStartOnAFullDiskSavesNothingUnreadable)
    {
        const SaveFolder folder;
        Files::refuseWrites
            = [](const Files::Path& path) { return path.filename().string().starts_with("installation"); };
        {
            SaveRun run(InstallPurse);
            run.container.Resolve<PurseHolder>().Data().coins = 50;
            run.Step(2);
            EXPECT_FALSE(Files::Exists(folder.Slot("Purse1"))) << "not without its key on the disk";
            // Now the end of the run can write the key as well as the save, so the 50 survives.
            Files::refuseWrites = nullptr;
        }
        Device::Forget();
        EXPECT_EQ(CoinsAtStart(), 50);
        Log::TakeProblems();
    }

    // One holder for several records of a type, told apart by postfix: here the plain Purse and
    // Purse_ghost. Load throws for a postfix that isn't listed, such as "_attic".
    struct Shelf : Extends<MultiStorageDataHolder<Purse>>
    {
        using Extends::Extends;
        Purse CreateDefault() const override { return {}; }
        std::vector<DataStorageInfo> GetDataStorageInfos() const override { return {{""}, {"_ghost"}}; }
    };
    void InstallShelf(Container& container)
    {
        container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();
        container.Bind<FilenameHashProvider>().To<FilenameHashProvider>();
        container.Bind<Shelf>().To<Shelf>();
    }

    TEST(MultiStorageDataHolder, KeepsOneRecordPerPostfix)
    {
        const SaveFolder folder;
        const auto withCoins = [](int coins)
        {
            Purse purse;
            purse.coins = coins;
            return purse;
        };
        {
            SaveRun run(InstallShelf);
            Shelf& shelf = run.container.Resolve<Shelf>();
            // Unlike with DataHolder, a default that was only loaded leaves no file.
            EXPECT_EQ(shelf.Load(PathType::Persistent, "").coins, 0);
            EXPECT_FALSE(Files::Exists(folder.Slot("Purse")));
            // The last argument decides when the file is written: at once with true, with false
            // not before a flush.
            shelf.Save(withCoins(1), PathType::Persistent, "", true);
            // This flush makes the 1 a state to fall back on: the next save keeps it as the
            // previous file, which serves after the damage below.
            EXPECT_TRUE(run.container.Resolve<RegistryHolder>().Flush());
            shelf.Save(withCoins(2), PathType::Persistent, "", true);
            shelf.Save(withCoins(3), PathType::Persistent, "_ghost", false);
            EXPECT_FALSE(Files::Exists(folder.Slot("Purse_ghost")));
            try
            {
                shelf.Load(PathType::Persistent, "_attic");
                ADD_FAILURE();
            }
            catch (const std::exception& error)
            {
                EXPECT_STREQ(error.what(), "No such data to load:  / Persistent / _attic");
            }
            EXPECT_TRUE(run.container.Resolve<RegistryHolder>().Flush());
        }
        std::ofstream(folder.Slot("Purse")) << "damaged";
        {
            SaveRun run(InstallShelf);
            Shelf& shelf = run.container.Resolve<Shelf>();
            EXPECT_EQ(shelf.Load(PathType::Persistent, "").coins, 1) << "the previous file serves";
            EXPECT_EQ(shelf.Load(PathType::Persistent, "_ghost").coins, 3) << "a flush writes what was only remembered";
            // Has to remove the previous file too; otherwise the 1 in it would come back here or
            // at the next start.
            shelf.Delete(PathType::Persistent, "");
            EXPECT_EQ(shelf.Load(PathType::Persistent, "").coins, 0);
        }
        SaveRun run(InstallShelf);
        EXPECT_EQ(run.container.Resolve<Shelf>().Load(PathType::Persistent, "").coins, 0);
        Log::TakeProblems();
    }

    // Of files that were written after the last flush, the disk may keep no more than their names.
    void ExpectToOutliveAPowerFailure(bool isFlushedAside)
    {
        // folder is made last, so the run writes there; after only receives the copy.
        const SaveFolder after, folder;
        {
            SaveRun run(
                [](Container& container)
                {
                    InstallShelf(container);
                    BindDataHolder<PurseHolder, Purse>(container);
                });
            // Puts the same number into both kinds of storage, the slots of PurseHolder and the
            // files of Shelf.
            const auto save = [&](int coins)
            {
                Purse& purse = run.container.Resolve<PurseHolder>().Data();
                purse.coins = coins;
                run.container.Resolve<Shelf>().Save(purse, PathType::Persistent, "_ghost", true);
                run.Step(2);
            };
            for (int coins = 1; coins <= 5; ++coins)
                save(coins);
            auto& registry = run.container.Resolve<RegistryHolder>();
            if (isFlushedAside)
            {
                const Task<> flush = registry.FlushAside();
                while (!flush.IsDone())
                    run.Step();
            }
            else
                EXPECT_TRUE(registry.Flush());
            ::usleep(10000); // file times tell what comes later
            const auto flushed = std::filesystem::file_time_type::clock::now();
            ::usleep(10000);
            // Seven more saves go round the three slots more than twice, so they would overwrite
            // the flushed 5 if its slot weren't spared.
            for (int coins = 6; coins <= 12; ++coins)
                save(coins);
            const auto whole = std::filesystem::copy_options::recursive;
            // Copied while the run is alive, so the save at its end isn't included. The loop then
            // empties in the copy what is younger than the flush.
            std::filesystem::copy(folder.path, after.path, whole);
            for (const std::string& name : Files::List(folder.path / "AppData"))
                if (std::filesystem::last_write_time(folder.path / "AppData" / name) > flushed)
                    std::ofstream(after.path / "AppData" / name, std::ios::trunc);
        }
        SaveFolder::Use(after.path);
        EXPECT_EQ(CoinsAtStart(), 5);
        SaveRun run(InstallShelf);
        EXPECT_EQ(run.container.Resolve<Shelf>().Load(PathType::Persistent, "_ghost").coins, 5);
        Log::TakeProblems();
    }
    TEST(Storage, APowerFailureCostsOnlyWhatCameAfterTheLastFlush)
    {
        ExpectToOutliveAPowerFailure(false);
        ExpectToOutliveAPowerFailure(true);
    }

    // The flush begins anew until the disk has one state of all records.
    TEST(Storage, WhatIsSavedDuringAFlushIsFlushedToo)
    {
        const SaveFolder folder;
        SaveRun run(
            [](Container& container)
            {
                InstallShelf(container);
                BindDataHolder<PurseHolder, Purse>(container);
            });
        const Task<> flush = run.container.Resolve<RegistryHolder>().FlushAside();
        for (int coins = 1; coins <= 4; ++coins)
        {
            run.container.Resolve<PurseHolder>().Data().coins = coins;
            run.Step(2);
        }
        while (!flush.IsDone())
            run.Step();
        auto& writer = run.container.Resolve<ILocalDataWriter>();
        for (const std::string& name : Files::List(folder.path / "AppData"))
            EXPECT_TRUE(writer.IsFlushed("/AppData/" + name, PathType::Persistent)) << name;
    }

    // As on USB sticks and memory cards.
    TEST(Storage, AFileThatCanHaveNoSecondNameIsReplacedAllTheSame)
    {
        const SaveFolder folder;
        std::filesystem::create_directories(folder.Slot("Purse.previous").string() + ".tmp/x"); // linking fails
        for (int coins = 1; coins <= 3; ++coins)
        {
            SaveRun run(InstallShelf);
            Shelf& shelf = run.container.Resolve<Shelf>();
            EXPECT_EQ(shelf.Load(PathType::Persistent, "").coins, coins - 1);
            shelf.Load(PathType::Persistent, "").coins = coins;
            shelf.Save(Purse(shelf.Load(PathType::Persistent, "")), PathType::Persistent, "", true);
            EXPECT_TRUE(run.container.Resolve<RegistryHolder>().Flush());
        }
        Files::Delete(folder.Slot("Purse")); // killed before the new one took its place
        SaveRun run(InstallShelf);
        // The last round replaced 2 with 3, so the previous file holds 2.
        EXPECT_EQ(run.container.Resolve<Shelf>().Load(PathType::Persistent, "").coins, 2);
        Log::TakeProblems();
    }

    TEST(Storage, WhatCouldNotBeFlushedIsWrittenAnew)
    {
        const SaveFolder folder;
        LocalDataWriter writer;
        ASSERT_TRUE(writer.WriteAllBytes("/file", "text", PathType::Persistent));
        Files::refuseWrites = [](const Files::Path&) { return true; };
        // A failed flush isn't forgotten: the file stays due until one succeeds.
        EXPECT_FALSE(writer.FlushWritten());
        EXPECT_FALSE(writer.FlushWritten()) << "still not";
        EXPECT_FALSE(writer.FlushAside().GetOutcome()->Take());
        EXPECT_FALSE(writer.IsFlushed("/file", PathType::Persistent));
        Files::refuseWrites = nullptr;
        EXPECT_TRUE(writer.FlushWritten());
        EXPECT_TRUE(writer.IsFlushed("/file", PathType::Persistent));
        Log::TakeProblems();
    }

    TEST(FilenameHashProvider, TellsPathsAndRootsApart)
    {
        FilenameHashProvider hashes;
        const std::string hash = hashes.GetHash("/AppData/Purse.data", PathType::Persistent);
        EXPECT_EQ(hash.size(), 47u);
        EXPECT_NE(hash, hashes.GetHash("/AppData/Purse.data", PathType::Cash));
        EXPECT_EQ(hash, hashes.GetHash("/AppData/Purse.data", PathType::Persistent));
    }

    // The bytes of a file: other versions of the game must read them.
    TEST(SaveFormat, MagicKeySourceAndWholeBlocks)
    {
        const SaveFolder folder;
        DataProtectionProvider protection;
        CipherDataParser parser(protection);
        // The header takes 16 bytes, and the text is padded to blocks of 16: 20 becomes 32, in all
        // 48. A text that already fills its blocks gains a whole one: 32 becomes 48, in all 64.
        EXPECT_EQ(parser.Serialize(std::string(20, 'x')).size(), 48u);
        const std::string file = parser.Serialize(std::string(32, 'x'));
        EXPECT_EQ(file.size(), 64u);
        // The sixteenth byte tells the source of the key, 0 here. The length is given because the
        // string would otherwise end before the zero byte.
        EXPECT_EQ(file.substr(0, 16), std::string("Zelk Group Data\0", 16));
        EXPECT_EQ(parser.Deserialize("p", file), std::string(32, 'x'));
        // In turn: nothing at all, a wrong first letter, a header without its sixteenth byte, 24
        // bytes of content that aren't whole blocks, and a key source that needs an identifier of
        // the user.
        const struct
        {
            std::string bytes, message;
        } cases[] = {{"", "Wrong MAGIC word. Found: "}, {"x" + file.substr(1), "Wrong MAGIC word. Found: "},
            {file.substr(0, 15), "no content"}, {file.substr(0, 40), "can't decrypt"},
            {file.substr(0, 15) + '\1' + file.substr(16), "no user identifier"}};
        for (const auto& each : cases)
            try
            {
                parser.Deserialize("/AppData/p", each.bytes);
                ADD_FAILURE() << each.message;
            }
            catch (const std::exception& error)
            {
                EXPECT_EQ(std::string(error.what()).substr(0, each.message.size()), each.message);
            }
    }

    TEST(SaveFormat, NamesOfRecordTypes)
    {
        EXPECT_EQ(FormattedName<Purse>(), "Purse");
        // Namespaces are dropped from the type and from its arguments, angle brackets become
        // square ones, and the spaces vanish.
        EXPECT_EQ(FormattedName("A::Box<B::C::Status>"), "Box[Status]");
        EXPECT_EQ(FormattedName("A::Box<B::C, D::E<F> >"), "Box[C,E[F]]");
        // The parts of a path mustn't lead into another folder, so slashes and double dots are
        // refused.
        for (const char* postfix : {"/../x", "..", "a/b"})
            EXPECT_THROW(ILocalDataProvider::PathOf("Purse", postfix, {}), std::invalid_argument);
        EXPECT_THROW(ILocalDataProvider::PathOf("Purse", "0", "../elsewhere"), std::invalid_argument);
    }
}
