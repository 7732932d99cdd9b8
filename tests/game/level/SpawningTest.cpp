/*
 * Checks what is put into a level: items from layouts and from a configuration, batteries with
 * saved places, falling apples, and the zones that depend on the difficulty. Ground has the shared
 * helpers, which make spawn points, run a spawner's task to its end and list the uids of the items
 * lying in the scene; House adds the places of batteries and a repeatable start of the level.
 * Several tests also take the logged problems as part of the result.
 */
#include "engine/navigation/NavigationSurface.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/ItemFactory.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/BackpackItemUtils.h"
#include "game/level/spawning/BatteriesSpawnHandler.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/level/spawning/ConfiguredItemSpawner.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/level/Placing.h"

#include <gmock/gmock.h>

namespace
{
    using testing::ElementsAre;
    using testing::SizeIs;

    // A holder whose layouts the test writes itself. SpawnConfig returns a reference into this
    // object, so the object has to live as long as a caller reads from it.
    struct Layouts : Implements<ISpawnConfigHolder>
    {
        std::vector<SpawnData> config;
        const std::vector<SpawnData>& SpawnConfig() const override { return config; }
    };
    // Describes one item at (1, 0, 0), counted from the parent if there is one. The uid is put
    // into the JSON text as it is, so it must not contain quotes or backslashes.
    SpawnItemData ItemOf(const std::string& name, const std::string& uid, Transform* parent = nullptr)
    {
        return {name, {1, 0, 0}, {}, parent, "{\"uid\": \"" + uid + "\"}"};
    }

    struct Ground : Hunt
    {
        ItemsReferencesMediator& mediator = Get<ItemsReferencesMediator>();
        ItemsHolder& items = Get<ItemsHolder>();
        IInventoryProvider& inventory = Get<IInventoryProvider>();
        ProcessController steps;

        Transform& Point(const Vector3& at)
        {
            SceneObject& point = GetScene().Add("point");
            point.SetPosition(at);
            return point;
        }
        // Starts the step and runs the game until its task is done. As the call waits for the end,
        // a step that is local to the caller lives long enough, as in House::Start.
        template <class Step>
        void Run(Step& step)
        {
            const Task<> task = step.Process();
            Until("it is done", [&] { return task.IsDone(); });
        }
        // The uids of what lies in the level, of one kind.
        std::vector<std::string> Lying(ItemType type)
        {
            std::vector<std::string> uids;
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->GetItemType() == type)
                    uids.push_back(each->Uid);
            // Frees the expectations from the order in which the scene returns its objects.
            std::sort(uids.begin(), uids.end());
            return uids;
        }
    };

    TEST(SpawnProvider, BringsInWhatAllHoldersHaveAndWhatNobodyCarriesYet)
    {
        Ground ground;
        // This apple is already in the inventory when the second layout names its uid, so it must
        // not come into the level again.
        Item& carried = ground.inventory.CreateItem(ItemType::Apple);
        ground.inventory.PlaceInInventory(carried, true);
        SceneObject& turned = ground.GetScene().Add("turned");
        turned.SetPose({2, 0, -7}, Quaternion::Euler(0, 90, 0));
        Layouts first, second;
        // No item is called "Aple": that entry is reported in the log, and its neighbour still
        // comes.
        first.config = {{SpawnType::Main, {ItemOf("Apple", "a", &turned), ItemOf("Aple", "b")}}};
        second.config = {{SpawnType::Hard, {ItemOf("Apple", "c")}},
            {SpawnType::Main, {ItemOf("Apple", carried.UId().front()), ItemOf("Apple", "d")}}};
        SpawnProvider provider(ground.Get<ViewPool>(), {&first, &second}, ground.Get<BackpackItemUtils>());
        // Main is gathered from both holders. Without the misspelt entry and the carried apple, a
        // and d are left; c belongs to Hard, which isn't asked for, and Ghost has no layout at
        // all, which does no harm.
        const auto task = provider.SpawnAsync({SpawnType::Main, SpawnType::Ghost});
        ground.Until("it is done", [&] { return task.IsDone(); });
        EXPECT_THAT(Log::TakeProblems(), testing::Contains(testing::HasSubstr("\"Aple\" at")));

        const auto views = provider.GetViews(SpawnType::Main);
        ASSERT_THAT(views, SizeIs(2));
        // The parent's turn of 90 degrees about y makes (1, 0, 0) into (0, 0, -1), so (2, 0, -7)
        // becomes (2, 0, -8).
        EXPECT_EQ(views[0]->GetTransform().GetPosition(), Vector3(2, 0, -8)) << "as it is turned";
        EXPECT_THAT(ground.Lying(ItemType::Apple), ElementsAre("a", "d"));
        EXPECT_EQ(
            ground.mediator.GetItem(*views[1]->GetObject().Find<BackpackItem>())->HasAttribute(ItemAttribute::Story),
            true);

        views[0]->Push.Raise(); // somebody has taken it
        EXPECT_THAT(provider.GetViews(SpawnType::Main), ElementsAre(views[1]));
        // Hard was not spawned, and naming it here is allowed.
        provider.Despawn({SpawnType::Main, SpawnType::Hard});
        EXPECT_THAT(ground.Lying(ItemType::Apple), SizeIs(0));
    }

    // A configuration whose CommonConfig the test fills in; other records come back with their
    // defaults.
    struct RemoteConfiguration : GameScripts::Configs::IConfigHolder
    {
        bool IsInit() const override { return true; }
        ::CommonConfig common;
        template <class Record>
        Record Get() const
        {
            // The choice is made at compile time, because common couldn't be returned as a record
            // of another type.
            if constexpr (std::is_same_v<Record, ::CommonConfig>)
                return common;
            else
                return {};
        }
// Expanded for each entry of GAME_CONFIGURATION into one override that returns its record by
// value. The leading :: picks the global type, and key and event aren't needed here.
#define KEY(key, getter, Record, event)                                                                                \
    ::Record getter() const override { return Get<::Record>(); }
        GAME_CONFIGURATION(KEY)
#undef KEY
    };

    TEST(ConfiguredItemSpawner, OnlyWhatReachedTheInventoryStaysAway)
    {
        RemoteConfiguration remote;
        Ground ground;
        // Orchard wants three apples and three batteries but has four points: the apples come
        // first and take three, and one battery gets the last. The kind 9999 is unknown and costs
        // one logged problem, while Nowhere matches no place and is passed over silently.
        remote.common.configuredSpawns
            = {{"Nowhere", {{1, 5}}}, {"Orchard", {{9999, 1}, {int(ItemType::Apple), 3}, {int(ItemType::Battery), 3}}}};
        std::vector<ConfiguredItemSpawnerData> places{{"Orchard", {}}};
        for (int i = 0; i < 4; ++i)
            places[0].spawnPoints.emplace_back(ground.Point({float(i), 0.5f, -6}));
        auto& found = ground.game.GetContainer().Resolve<ConfiguredItemSpawnerDataHolder>();
        ConfiguredItemSpawner spawner(places, remote, ground.inventory, ground.mediator, found, ground.steps);
        ground.Run(spawner);
        EXPECT_THAT(Log::TakeProblems(), SizeIs(1)) << "of the unknown kind";
        EXPECT_THAT(ground.Lying(ItemType::Apple), SizeIs(3));
        EXPECT_THAT(ground.Lying(ItemType::Battery), SizeIs(1));
        // An item hangs below its spawn point, so four different parents mean that no point was
        // used twice.
        std::set<const SceneObject*> used;
        for (BackpackItem* each : ground.GetScene().FindAll<BackpackItem>())
            if (each->GetItemType() == ItemType::Apple || each->GetItemType() == ItemType::Battery)
                used.insert(each->GetObject().GetParent());
        EXPECT_THAT(used, SizeIs(4)) << "one at each place";

        BackpackItem* apple = nullptr;
        for (BackpackItem* each : ground.GetScene().FindAll<BackpackItem>())
            if (each->GetItemType() == ItemType::Apple)
                apple = each;
        // An interaction alone doesn't count as collecting. The number rises only when the item
        // has reached the inventory.
        apple->GetWorldItem()->OnInteracted.Raise(); // there was no room
        EXPECT_EQ(found.Collected("Orchard", ItemType::Apple), 0);
        ASSERT_TRUE(ground.mediator.AddToInventory(*apple, false));
        EXPECT_EQ(found.Collected("Orchard", ItemType::Apple), 1);
    }

    struct House : Ground
    {
        BatteriesSpawnHolder& saved = game.GetContainer().Resolve<BatteriesSpawnHolder>();
        BatteriesSpawnData places;
        // Begins the level again over the same saved places. The batteries lying about are
        // destroyed first, then the uids that aren't in the inventory are taken back, and only
        // then does a new handler place batteries.
        void Start()
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->GetItemType() == ItemType::StickyBullet)
                    mediator.Destroy(*each);
            for (Item* item : items.GetItems(ItemType::StickyBullet)) // as at the end of a level
                if (!InventoryExtension::IsInInventory(*item))
                    item->RemoveUid(std::vector(item->UId()));
            // A new handler each time, so what it knows of earlier starts can only come from the
            // holders handed to it.
            BatteriesSpawnHandler handler(places, mediator, saved, items, Get<IItemFactory>(), inventory, steps);
            Run(handler);
        }
        std::set<std::string> Lie()
        {
            const auto uids = Lying(ItemType::StickyBullet);
            return {uids.begin(), uids.end()};
        }
    };

    TEST(Batteries, LieWhereThereIsRoomAndLeaveTheirPlacesWhenTheyAreGone)
    {
        House house;
        house.places.importantSpawnPoints = {house.Point({0, 1, -8}), house.Point({1, 1, -8}), house.Point({2, 1, -8})};
        using Room = BatteriesSpawnData::Room;
        // Makes a room whose points stand at x = room and z = 0, 1, 2 and so on, so no two points
        // of the house coincide.
        const auto points = [&](int room, int count)
        {
            Room made;
            for (int i = 0; i < count; ++i)
                made.otherSpawnPoints.emplace_back(house.Point({float(room), 1, float(i)}));
            return made;
        };
        // The third room of the first floor has no points and must be passed over.
        house.places.floors = {{{points(0, 3), points(1, 3), Room()}}, {{points(2, 1), points(3, 1)}}};
        house.Start();
        // Three on the first floor, two in the small rooms of the second; there is no room for the last two.
        EXPECT_THAT(house.Lie(), SizeIs(3 + 5));
        // Only the batteries that found a place are saved, not the two left over.
        EXPECT_THAT(house.saved.GetData(), SizeIs(8));

        const std::string& first = BatteriesSpawnConfig::Uids[0];
        const Vector3 place = house.saved.GetPosition(first);
        house.Start();
        EXPECT_EQ(house.saved.GetPosition(first), place) << "it lies where it lay";

        // Of ten batteries the first five are gone for good. The five that remain include the two
        // that had found no room, and now all of them lie in the level.
        for (int i = 0; i < 5; ++i)
            house.saved.RegisterDestroyed(BatteriesSpawnConfig::Uids[std::size_t(i)]);
        house.Start();
        EXPECT_THAT(house.Lie(), SizeIs(3 + 2)) << "the last two take the places of the others";
        EXPECT_EQ(house.Lie().count(first), 0);
        // Leaving batteries out for want of room is no problem worth logging.
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(AppleAutoSpawner, LetsTenApplesFallAtEachPoint)
    {
        Ground ground;
        // Apples that the scene already has are counted first, so that only new ones matter.
        const std::size_t before = ground.Lying(ItemType::Apple).size();
        SceneObject& tree = Author(ground,
            R"({"position": [0, 20, 0], "components": [{"AppleAutoSpawner": {"spawnInterval": 0.1, "spawnPoints": ["point"]}}],
            "children": [{"id": "point"}, {"template": "Slab", "position": [0, -1, 0], "scale": [6, 0.2, 6]}]})");
        // Shorter than the interval of 0.1, so nothing may have fallen yet.
        ground.Seconds(0.08);
        EXPECT_EQ(ground.Lying(ItemType::Apple).size(), before);
        // Switching off and on in the middle of the first interval must neither lose apples nor
        // double them. The 2 seconds that follow would be enough for twenty, yet exactly ten come.
        tree.SetActive(false);
        tree.SetActive(true);
        ground.Seconds(2);
        EXPECT_EQ(ground.Lying(ItemType::Apple).size(), before + 10);
    }

    // What stands after the gates' lock was shut, and then opened: the dangerous zone, the buffer, the obstacle.
    TEST(DifficultySceneManipulator, FitsTheLevelToItsMode)
    {
        // Opening the lock changes nothing for Ghost and Hard. Normal loses the obstacle, and
        // Insane loses both buffer and obstacle and keeps the danger.
        const struct
        {
            DifficultyMode mode;
            const char *shut, *open;
        } modes[] = {{DifficultyMode::Ghost, "danger buffer obstacle", "danger buffer obstacle"},
            {DifficultyMode::Normal, "buffer obstacle", "buffer"},
            {DifficultyMode::Hard, "buffer obstacle", "buffer obstacle"},
            {DifficultyMode::Insane, "danger buffer obstacle", "danger"}};
        for (const auto& [mode, shut, open] : modes)
        {
            SCOPED_TRACE(boost::describe::enum_to_string(mode, ""));
            Stage stage("MechanicsScene", 1);
            // Set before Author makes the object, so the manipulator finds the right mode from the
            // start.
            stage.Get<DifficultyDataHolder>().SetDifficultyLevel(mode);
            SceneObject& place
                = Author(stage, R"({"id": "gates", "position": [0, 20, 0], "components": [{"NavigationObstacle": {}},
                {"DifficultySceneManipulator": {"dangerousZone": "danger", "bufferZone": "buffer", "gatesLock": "lock", "navMeshObstacle": "gates"}}],
                "children": [{"id": "danger", "name": "danger"}, {"id": "buffer", "name": "buffer"}, {"id": "lock", "template": "CodeLock"}]})");
            // Lists what is active after three steps. Each name brings a space behind it, and the
            // last space is cut off. With nothing standing, size() - 1 wraps to the largest value
            // and substr still returns an empty text.
            const auto standing = [&]
            {
                stage.Step(3);
                std::string all;
                for (const char* zone : {"danger", "buffer"})
                    all += place.FindChild(zone)->IsActive() ? zone + std::string(" ") : "";
                all += place.Find<NavigationObstacle>()->IsEnabled() ? "obstacle " : "";
                return all.substr(0, all.size() - 1);
            };
            EXPECT_EQ(standing(), shut);
            place.FindInChildren<LockBase>()->Open();
            EXPECT_EQ(standing(), open);
        }
    }
}
