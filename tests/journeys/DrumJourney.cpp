#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/WindowsAsListed.h"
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
        const WindowsAsListed configuration; // players see the grid
        Journey menu("StartScene");
        menu.WaitFor("Play", 900);
        menu.Step(60);
        Container& container = menu.GetScene().GetContainer();
        auto& apples = container.Resolve<IApplesHolder>();
        auto& skins = container.Resolve<SkinsController>();
        const auto& windows = container.Resolve<IWindowHandler>();
        apples.AddGoldenApples(2000, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
        menu.Press("Skins");
        menu.WaitFor("Down");
        menu.Step(90);
        menu.TakePicture("DrumFront");
        menu.Press("House");
        menu.Until("the houses have taken its place", [&] { return !windows.IsOpen(WindowType::SkinsCatalog); });
        menu.Step(40);
        menu.Press("Hunter");
        menu.WaitFor("Down");
        menu.Step(40);
        for (int i = 0; i < 2; ++i)
            menu.Press("Down"), menu.Step(40);
        menu.Press("Hedge guard");
        menu.Step(90);
        menu.TakePicture("DrumLocked");
        EXPECT_TRUE(menu.Sees("Armour against brambles."));
        const int before = apples.GetGoldenApplesCount();
        menu.Press("Buy middle");
        menu.Step(60);
        EXPECT_FALSE(skins.IsSkinLocked("SKIN_NEIGHBOUR_SAMURAI"));
        EXPECT_EQ(apples.GetGoldenApplesCount(), before - 500);
        menu.Press("Select middle");
        EXPECT_EQ(skins.GetSelectedSkin()->Id(), "SKIN_NEIGHBOUR_SAMURAI");
        menu.TakePicture("DrumBought");
        menu.Press("Back");
        menu.Until("both are closed", [&] { return !windows.IsOpen(WindowType::SkinSelectorTopBar); });
        menu.Press("Play");
    }
}
