/*
 * Checks the looks a player can choose, for the neighbour and for the street, in the menu and in a
 * running level. Choices are made through the skin services or by opening their windows, then read
 * back or photographed. The street's test runs two games one after the other on the same folder of
 * saves, so that the second shows what the first has stored. After each look is put on, a helper
 * makes sure that no static piece covers the gate key.
 */
#include "engine/render/MeshRenderer.h"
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

    // What lies flat on the ground can't be stood on, so things lie in it: it has to end below them.
    void ExpectGateKeyInSight(const std::string& look)
    {
        // The key is known by its mesh's name, and renderers without a mesh are passed over.
        // ASSERT_NE leaves only this helper when there is no key; the calling test goes on.
        const std::vector<MeshRenderer*>& all = MeshRenderer::All();
        const auto key = std::find_if(all.begin(), all.end(),
            [](const MeshRenderer* each) { return each->GetMesh() != nullptr && each->GetMesh()->name == "GateKey"; });
        ASSERT_NE(key, all.end());
        const Bounds seen = (*key)->GetBounds();
        const Vector3 middle = seen.Center();
        // Looks at static things whose box spans the key's middle in x and z, and wants their top
        // below it. The key's own box spans that middle too, so the key itself must not be static.
        for (const MeshRenderer* each : all)
            if (const Bounds bounds = each->GetBounds(); each->isStatic && bounds.min.x < middle.x
                && bounds.max.x > middle.x && bounds.min.z < middle.z && bounds.max.z > middle.z)
                EXPECT_LT(bounds.max.y, middle.y) << each->GetObject().name << " buries it in the look " << look;
    }

    TEST(Skins, TheStreetWearsWhatWasChosen)
    {
        const std::filesystem::path saves = "build/journeys/Skins";
        // Leftovers of an earlier run would decide which look the first game starts with.
        std::filesystem::remove_all(saves);
        {
            // The block ends this game before the next one opens the same folder.
            LevelJourney game("Level1", 1, saves);
            game.LeaveInPeace();
            game.GoTo({0, 0, -9});
            game.LookAt({0, 3, 12});
            game.Step(20);
            game.TakePicture("StreetDefault");
            ExpectGateKeyInSight("Default");
            auto& city = game.Get<CitySkinFacade>();
            city.PutOn(BundleId::Winter);
            game.Step(60);
            game.TakePicture("StreetWinter");
            ExpectGateKeyInSight("Winter");
            city.PutOn(BundleId::Circus);
            game.Step(60);
            game.TakePicture("StreetCircus");
            ExpectGateKeyInSight("Circus");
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
        // Circus was put on last, after Winter, so it is the one that must return. Nothing is put
        // on in this second game; what it shows can only come from the saves.
        EXPECT_EQ(game.Get<CitySkinFacade>().GetShown(QuarterId::Ridazizu, CategoryId::Building), BundleId::Circus);
        EXPECT_EQ(game.Get<SkinsController>().GetSelectedSkin()->Id(), "SKIN_NEIGHBOUR_SAMURAI");
        game.Step(60);
        const Vector3 hunter = game.Find<Ridazizu>().GetObject().GetPosition();
        game.LookAt({hunter.x, hunter.y + 1, hunter.z});
        game.TakePicture("StreetAgain");
    }
}
