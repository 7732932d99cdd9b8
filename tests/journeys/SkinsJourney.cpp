#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/city/CitySkinDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Skins, TheBlockHouseSaysWhyHeCannotChange)
    {
        Journey menu("StartScene");
        menu.WaitFor("Play", 900);
        auto& houses = menu.game.GetContainer().Resolve<HouseSkinSavesHolder>();
        houses.UnlockSkin(Const::SKIN_DEFAULT_minecraft, "test");
        houses.SetEquippedSkin(Const::SKIN_DEFAULT_minecraft);
        menu.Press("Skins");
        menu.WaitFor("With “Block world” he always wears “Pixel man”.");
        menu.Step(60);
        menu.TakePicture("SkinsBlockHouse");
    }

    TEST(Skins, TheStreetWearsWhatWasChosen)
    {
        const std::filesystem::path saves = "build/journeys/Skins";
        std::filesystem::remove_all(saves);
        {
            LevelJourney game("Level1", 1, saves);
            game.LeaveInPeace();
            game.GoTo({0, 0, -9});
            game.LookAt({0, 3, 12});
            game.Step(20);
            game.TakePicture("StreetDefault");
            auto& city = game.Get<CitySkinFacade>();
            for (const CategoryId category : {CategoryId::Building, CategoryId::Territory, CategoryId::Decor})
                city.Set(QuarterId::Ridazizu, category, BundleId::Winter);
            game.Step(60);
            game.TakePicture("StreetWinter");
            city.PutOn(BundleId::Circus);
            game.Step(60);
            game.TakePicture("StreetCircus");
            game.Use(game.Find("plateRidazizu"));
            game.Until("its window is open",
                [&] { return game.Get<IWindowHandler>().IsOpen(WindowType::CitySkinQuarterEquip); });
            game.Step(30);
            game.TakePicture("StreetPlate");
            auto& skins = game.Get<SkinsController>();
            skins.UnlockSkin("SKIN_NEIGHBOUR_SAMURAI", "test");
            skins.EquipSkin(*skins.GetSkin("SKIN_NEIGHBOUR_SAMURAI"));
            game.Step(10);
        }
        LevelJourney game("Level1", 1, saves);
        EXPECT_EQ(game.Get<CitySkinFacade>().GetShown(QuarterId::Ridazizu, CategoryId::Building), BundleId::Circus);
        EXPECT_EQ(game.Get<SkinsController>().GetSelectedSkin()->Id(), "SKIN_NEIGHBOUR_SAMURAI");
        game.Step(60);
        const Vector3 hunter = game.Find<Ridazizu>().GetObject().GetPosition();
        game.LookAt({hunter.x, hunter.y + 1, hunter.z});
        game.TakePicture("StreetAgain");
    }
}
