#include "engine/input/Input.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/locks/LockBase.h"
#include "game/level/locks/LockCode.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    void EnterCode(LevelJourney& game, const std::string& id)
    {
        auto& code = *game.Find(id).Find<LockCode>();
        game.Use(game.Find(id));
        for (const int digit : code.Code())
            game.Press(std::to_string(digit));
        game.Press("Enter");
        game.Until("the code is right", [&] { return !code.IsLocked(); });
        game.Step(60);
    }

    class House : public testing::TestWithParam<const char*>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Both, House, testing::Values("Level1", "Level1_Minecraft"));

    TEST_P(House, FromHomeToTheCellarDoor)
    {
        LevelJourney game(GetParam());
        game.Step(60);
        auto& characters = game.Get<NpcLevelSpawner>();
        game.Until("the hunter is there", [&] { return characters.Ridazizu()->IsInitialized(); });
        characters.Ridazizu()->SetIgnorePlayer(true); // he gets another run
        game.Pick("HouseGateKey");
        game.Unlock("gateLock");
        game.TakePicture("House1");
        game.Use(game.Find("garageLever"));
        game.Step(240);
        game.Use(game.Find("truckLever"));
        game.Until("the car is down", [&] { return game.Find("truck").GetPosition().y < 0.1f; });
        game.TakePicture("House2");
        game.GoTo({14.35f, 0, 2.6f});
        game.LookAt({14.35f, 2.2f, 8.6f});
        Input::Key("W", true);
        game.Until(
            "he is in the loft", [&] { return game.Get<PlayerControllerNew>().GetTransform().GetPosition().z > 8.5f; },
            600);
        Input::Key("W", false);
        game.TakePicture("House3");
        game.PickHere("HouseSilverKey");
        game.WalkTo({14.35f, 2.2f, 8.6f});
        game.WalkTo({14.35f, 0, 2.6f});
        game.Unlock("frontLock");
        game.Use(game.Find("fridge/leaf"));
        game.Step(60);
        game.Pick("HouseGreenKey");
        game.Unlock("studyLock");
        game.TakePicture("House4");
        EnterCode(game, "labelLock");
        game.Pick("HouseGoldKey");
        game.Unlock("atticLock");
        game.Pick("HouseCardPurple");
        game.TakePicture("House5");
        game.Unlock("workshopLock");
        game.Use(game.Find("lightSwitch"));
        game.TakePicture("House6");
        game.Use(game.Find("cellarDoor/leaf"));
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads to the basement", [&] { return scenes.ActiveLevelName() == "Level2"; }, 600);
    }
}
