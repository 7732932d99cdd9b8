#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/Journey.h"

namespace
{
    struct DrumWindows : Journey
    {
        DrumWindows()
            : Journey("DrumScene")
        {
            Step(30);
            Get<IApplesHolder>().AddGoldenApples(2000, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
        }
        template <class T>
        T& Get()
        {
            return GetScene().GetContainer().Resolve<T>();
        }
        void Open(WindowType type)
        {
            Get<IWindowHandler>().OpenWindow(type);
            Until("the window is open", [&] { return Get<IWindowHandler>().IsOpen(type); });
            Step(90);
        }
    };

    // The windows that go with the tabbed difficulty window.
    TEST(Drum, ADressedHunterLeadsIntoTheGame)
    {
        DrumWindows run;
        auto& skins = run.Get<SkinsController>();
        skins.UnlockSkin("SKIN_NEIGHBOUR_BEEKEEPER", "test");
        run.Open(WindowType::Difficulty);
        run.TakePicture("DrumDifficulty");
        run.Press("Hard");
        run.Press("Next");
        run.Step(60);
        run.TakePicture("DrumSwipe");
        run.Press("Select");
        EXPECT_EQ(skins.GetSelectedSkin()->Id(), "SKIN_NEIGHBOUR_BEEKEEPER");

        run.Press("New game");
        run.WaitFor("Modes");
        run.Step(60);
        run.TakePicture("DrumHouses");
        run.Press("Skins");
        run.Step(30);
        run.Press("300 "); // winter or circus
        run.Step(60);
        run.Press("Choose");
        run.Step(30);
        run.TakePicture("DrumHouseChosen");
        run.Press("Back");
        run.Until("it is closed", [&] { return !run.Get<IWindowHandler>().IsOpen(WindowType::HouseSkin); });
        EXPECT_NE(run.Get<HouseSkinSavesHolder>().EquippedSkin(), HouseSkinSavesHolder::SkinDefault);
    }

    TEST(Drum, TurnsToTheSkinThatIsBought)
    {
        DrumWindows run;
        run.Open(WindowType::SkinsCatalog);
        run.TakePicture("DrumFront");
        auto& skins = run.Get<SkinsController>();
        for (int i = 0; i < 2; ++i)
            run.Press("Down"), run.Step(40);
        run.Press("Hedge guard");
        run.Step(90);
        run.TakePicture("DrumLocked");
        const int apples = run.Get<IApplesHolder>().GetGoldenApplesCount();
        run.Press("Buy middle");
        run.Step(60);
        EXPECT_FALSE(skins.IsSkinLocked("SKIN_NEIGHBOUR_SAMURAI"));
        EXPECT_EQ(run.Get<IApplesHolder>().GetGoldenApplesCount(), apples - 500);
        run.Press("Select middle");
        EXPECT_EQ(skins.GetSelectedSkin()->Id(), "SKIN_NEIGHBOUR_SAMURAI");
        run.TakePicture("DrumBought");
        run.Press("Back");
        run.Until("it is closed", [&] { return !run.Get<IWindowHandler>().IsOpen(WindowType::SkinsCatalog); });
    }
}
