/*
 * Tries the mechanics of the test level "MechanicsScene" by playing them: items, locks, doors, the
 * exit, a pane, the lift and the camera. House finds items by uid, and Way adds standing before a
 * thing, aiming at it and using it. The tests about saving start several games one after another
 * on one SaveFolder, each in its own scope, so that the next reads what the last one wrote. For
 * that a game needs some steps after a change, before it ends.
 */
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/hazards/SecurityCameraController.h"
#include "game/level/locks/ICodeLock.h"
#include "game/level/locks/LockRandomLevers.h"
#include "game/level/props/BrokenGlass.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct House : PlayerJourney
    {
        explicit House(const Files::Path& saves = {})
            : PlayerJourney("MechanicsScene", 1, saves)
        {
        }
        std::set<std::string> Things() // by their uids
        {
            std::set<std::string> uids;
            // A set, so that two games can be compared whatever order the scene lists its items
            // in.
            for (const BackpackItem* each : GetScene().FindAll<BackpackItem>())
                uids.insert(each->Uid);
            return uids;
        }
        BackpackItem& Thing(const std::string& uid)
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->Uid == uid)
                    return *each;
            // Nothing is returned after this, so Fail has to leave by itself and must not come
            // back.
            Fail("finds no " + uid, Here::current());
        }
    };

    TEST(Mechanics, TheHouseHoldsWhatBelongsThereAndNotWhatThePlayerCarries)
    {
        const SaveFolder saves;
        std::set<std::string> before;
        {
            House house(saves.path);
            house.TakePicture("MechanicsYard");
            before = house.Things();
            EXPECT_EQ(before.count("MechanicsApple1"), 1);
            EXPECT_EQ(before.count("MechanicsNormalApple"), 1);
            EXPECT_EQ(before.count("MechanicsHardApple"), 0) << "of another difficulty";
            EXPECT_EQ(house.game.GetContainer().Resolve<BatteriesSpawnHolder>().GetData().size(), 3 + 6);
            ASSERT_TRUE(house.Get<ItemsReferencesMediator>().AddToInventory(house.Thing("MechanicsApple1"), false));
            // Time for the save to be written before the block ends this game.
            house.Step(70);
        }
        House house(saves.path);
        std::set<std::string> after = before;
        after.erase("MechanicsApple1");
        // Compares the whole house: the apple he took must be missing, and nothing else may have
        // gone or been added.
        EXPECT_EQ(house.Things(), after);
    }

    struct Way : House
    {
        using House::House;
        // In front of the side that can be used.
        void StandBefore(const std::string& id, float distance = 0.9f)
        {
            // The usable side looks against the thing's forward direction, so he is put on that
            // side and given the thing's own rotation, which makes him face it.
            const SceneObject& thing = Find("doors/" + id);
            const Vector3 at = thing.GetPosition() - thing.GetForward() * distance;
            // The floor is told from the height of the thing: one at 1.2 stands on floor 0, one at
            // 4.1 on floor 3, one at -1.8 on floor -3. He is set down 0.02 above it.
            const float floor = at.y < -0.5f ? -3.0f : at.y > 2.9f ? 3.0f : 0.0f;
            Get<PlayerControllerNew>().SetPositionAndRotation({at.x, floor + 0.02f, at.z}, thing.GetRotation());
            Step(5);
        }
        void Use(const std::string& id, const Vector3& part = {})
        {
            SceneObject& thing = Find("doors/" + id);
            // The part is given in the thing's own space, so the same offset fits however the
            // thing is turned in the level.
            LookAt(thing.TransformPoint(part));
            // The action goes to what the raycaster has found, so the key must wait until that is
            // this very object and not something in front of it.
            Until("it is aimed at", [&] { return Get<PlayerRaycaster>().FoundTarget == &thing; });
            Press("Action");
        }
        template <class T>
        T& In(const std::string& id)
        {
            return *Find("doors/" + id).FindInChildren<T>(true);
        }
    };
    // Lock and door are ids below "doors". The function is a plain pointer without captures and
    // gets its Way as an argument, because each round of the test builds a new one.
    struct Obstacle
    {
        std::string lock, door;
        void (*open)(Way&);
    };

    // Key, code, levers, field and terminal, in this order: what was opened stays open, whatever happens in between.
    TEST(Mechanics, EveryLockThatWasOpenedIsOpenAfterARestart)
    {
        const Obstacle obstacles[]
            = {{"padlock", "cellarDoor",
                   [](Way& way)
                   {
                       ASSERT_TRUE(way.Get<ItemsReferencesMediator>().AddToInventory(way.Thing("MechanicsKey"), false));
                       way.StandBefore("padlock");
                       way.Use("padlock", {0, 0.07f, 0});
                   }},
                {"codeLock", "cameraDoor",
                    [](Way& way)
                    {
                        auto& lock = *way.Find("doors/codeLock").Find<ICodeLock>();
                        // The right code is put straight into the entry, without pressing digits.
                        lock.EnteredCode() = lock.Code();
                        lock.EnterCode();
                    }},
                {"levers", "turretDoor",
                    [](Way& way)
                    {
                        way.StandBefore("levers");
                        // A lever that is already on is left as it is; only the others are used.
                        for (const std::string lever : {"levers/lever1", "levers/lever2", "levers/lever3"})
                            if (!way.In<LockRandomLeversLever>(lever).turnOn)
                                way.Use(lever, {0, 0.14f, 0});
                    }},
                {"field", "barrier", [](Way& way) { way.In<LockBase>("field").Open(); }},
                {"terminal", "laboratoryDoor",
                    [](Way& way)
                    {
                        way.StandBefore("terminal");
                        way.Use("terminal", {0, 1, 0});
                    }}};
        const SaveFolder saves;
        // Six games for five obstacles, each going on from the save of the one before. In the
        // round with opened = 2 the padlock and the code lock must be open, and levers, field and
        // terminal still shut. Then the levers are opened and saved for the next round.
        for (std::size_t opened = 0; opened <= std::size(obstacles); ++opened)
        {
            Way way(saves.path);
            for (std::size_t i = 0; i < std::size(obstacles); ++i)
            {
                EXPECT_EQ(way.In<LockBase>(obstacles[i].lock).IsLocked(), i >= opened) << obstacles[i].lock;
                EXPECT_EQ(way.In<DoorBase>(obstacles[i].door).IsLockedByLock(), i >= opened) << obstacles[i].door;
            }
            // Nothing is left to unlock in the last round, so it tries whether the doors can
            // really be passed.
            if (opened == std::size(obstacles))
            {
                for (const Obstacle& each : obstacles)
                {
                    auto& door = way.In<DoorBase>(each.door);
                    way.StandBefore(each.door);
                    // Only a regular door is opened by hand. The others have to give way while he
                    // stands before them, and a door whose object has been switched off counts as
                    // open too.
                    if (dynamic_cast<DoorRegular*>(&door) != nullptr)
                        door.Interact();
                    way.Until(each.door + " opens", [&] { return door.IsOpened() || !door.GetObject().IsActive(); });
                }
                break;
            }
            const Obstacle& next = obstacles[opened];
            next.open(way);
            way.Until("the way is free", [&] { return !way.In<DoorBase>(next.door).IsLockedByLock(); });
            way.Step(70); // it is saved
        }
    }

    // The key is used up: wherever the game is killed, at each write and at any moment between, one can go on.
    TEST(Mechanics, NoKeyIsGoneWhileItsLockIsShut)
    {
        const SaveFolder saves;
        std::vector<Files::Path> killed;
        // Copies the save folder as a killed game would leave it. The number is taken before the
        // entry is added, so the copies end in -killed0, -killed1 and so on.
        const auto keep = [&]
        {
            killed.push_back(saves.path.string() + "-killed" + std::to_string(killed.size()));
            std::filesystem::copy(saves.path, killed.back(), std::filesystem::copy_options::recursive);
        };
        {
            Way way(saves.path);
            ASSERT_TRUE(way.Get<ItemsReferencesMediator>().AddToInventory(way.Thing("MechanicsGateKey"), false));
            way.Step(70);
            way.StandBefore("gateLock");
            // The comma runs keep first and then yields false, so the write is not refused; the
            // hook is there only to take a copy at that moment.
            Files::refuseWrites = [&](const Files::Path&) { return keep(), false; };
            way.Use("gateLock");
            // The steps add up: copies are taken after 1, 51 and 201 frames, besides those at the
            // writes.
            for (const int frames : {1, 50, 150})
            {
                way.Step(frames);
                keep();
            }
            // The hook refers to local variables and must go before they do. The games started
            // below would otherwise also add to the list while the loop is walking through it.
            Files::refuseWrites = nullptr;
        }
        int shut = 0;
        for (const Files::Path& each : killed)
        {
            Way way(each);
            way.Until("the inventory is there", [&] { return way.Get<IInventoryProvider>().IsInit(); });
            const bool isShut = way.In<LockBase>("gateLock").IsLocked();
            // A shut lock demands the key in the inventory. An open lock passes with or without
            // it.
            EXPECT_TRUE(!isShut || way.Get<ItemsHolder>().CanTakeFromInventory(ItemType::GateKey)) << each;
            EXPECT_EQ(way.In<DoorBase>("gate").IsLockedByLock(), isShut) << each;
            shut += isShut ? 1 : 0;
        }
        // Both kinds must be among the copies, at least one with the lock shut and one with it
        // open; otherwise the moment in between was not caught and the checks above would prove
        // little.
        EXPECT_GT(shut, 0);
        EXPECT_LT(shut, int(killed.size()));
        for (const Files::Path& each : killed)
            std::filesystem::remove_all(each);
    }

    TEST(Mechanics, TheExitLeadsOn)
    {
        Way way;
        way.StandBefore("exit", 1.2f);
        way.Use("exit/leaf", {0.5f, 1.1f, 0});
        // It is enough that the controller names the next level; its loading is not waited for.
        way.Until(
            "the next level is on its way",
            [&] { return way.game.GetContainer().Resolve<SceneController>().ActiveLevelName() == "TestScene"; }, 400);
    }

    TEST(Mechanics, ABoxBreaksThePaneTheCameraCallsTheHunterAndTheLiftGoesUp)
    {
        Way way;
        auto& player = way.Get<PlayerControllerNew>();
        way.Until("the hunter is there", [&] { return way.Get<NpcLevelSpawner>().IsInit(); });
        Ridazizu& hunter = *way.Get<NpcLevelSpawner>().Ridazizu();
        // He stays out of the way while the box and the lift are tried, and is woken for the
        // camera further down.
        hunter.SetActiveAi(false);

        SceneObject& box = way.Find("spawns/box");
        player.SetPositionAndRotation(box.GetPosition() + Vector3{0, 0, -1.2f}, {});
        way.LookAt(box.GetPosition() + Vector3{0, 0.1f, 0});
        way.Until("it is aimed at", [&] { return way.Get<PlayerRaycaster>().FoundTarget == &box; });
        way.Press("Action");
        // Being aimed at is not yet being held: the throw below needs the box in his hands.
        way.Until("it is held", [&] { return way.Get<PlayerInteractSystem>().ItemInHands() == &box; });
        way.Step(40);
        auto& pane = *way.Find("hazards/southPane").FindInChildren<BrokenGlass>();
        way.LookAt(pane.GetTransform().GetPosition());
        way.Hold("Throw", 60);
        way.Until("the pane breaks", [&] { return pane.isBroken; });

        player.SetPositionAndRotation({9.9f, 0.1f, 8.1f}, {});
        way.Step(10);
        SceneObject& button = way.Find("hazards/lift/inside");
        way.LookAt(button.GetPosition());
        way.Until("it is aimed at", [&] { return way.Get<PlayerRaycaster>().FoundTarget == &button; });
        way.Press("Action");
        // 2.9 is also the height above which StandBefore counts a thing to the upper floor.
        way.Until(
            "he is upstairs", [&] { return player.GetTransform().GetPosition().y > 2.9f; }, 900);

        // From here on nothing is pressed: the camera has to notice the player by itself, and its
        // alarm has to bring the hunter.
        hunter.SetActiveAi(true);
        player.SetPositionAndRotation({6.2f, 0, -4.2f}, {});
        auto& camera = *way.Find("hazards/camera").FindInChildren<SecurityCameraController>();
        way.Until(
            "the camera calls", [&] { return camera.IsAlarm(); }, 900);
        way.Until("the hunter comes",
            [&]
            {
                // He may already have seen the player on his way, so chasing counts as coming just
                // like walking to the place.
                const StateAiType kind = hunter.CurrentState().StateType();
                return kind == StateAiType::WalkToDestination || IsChasing(kind);
            });
    }
}
