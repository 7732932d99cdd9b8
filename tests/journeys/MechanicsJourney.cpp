#include "game/inventory/ItemsReferencesMediator.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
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
            for (const BackpackItem* each : GetScene().FindAll<BackpackItem>())
                uids.insert(each->Uid);
            return uids;
        }
        BackpackItem& Thing(const std::string& uid)
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->Uid == uid)
                    return *each;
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
            house.Step(70);
        }
        House house(saves.path);
        std::set<std::string> after = before;
        after.erase("MechanicsApple1");
        EXPECT_EQ(house.Things(), after);
    }
}
