/*
 * Plays the level Level2 from its start to the portal that leads to Level3, in one long test.
 * Keys, cards and the valve are picked up and used in a fixed order, since one step opens the way
 * to the next. After each puzzle the test waits for the state of the object itself before it goes
 * on, and it takes numbered pictures on the way.
 */
#include "engine/input/Input.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/level/hazards/Turret.h"
#include "game/level/locks/LockBase.h"
#include "game/level/locks/LockCode.h"
#include "game/level/locks/LockRandomLevers.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/basement/AlienKeyButtonActivationPanel.h"
#include "game/levels/earth/basement/Level2RidazizuCaller.h"
#include "game/levels/earth/basement/PortalPanel.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Basement, FromTheStairsToThePortal)
    {
        LevelJourney game("Level2");
        game.Step(60);
        Ridazizu& hunter = *game.Get<NpcLevelSpawner>().Ridazizu();
        game.Get<Level2RidazizuCaller>().CallRidazizu();
        // Both conditions must hold before he is told to ignore the player; from then on the route
        // can be played without him coming after the player.
        game.Until("he is called", [&] { return hunter.IsInitialized() && hunter.GetObject().IsActive(); });
        hunter.SetIgnorePlayer(true); // he gets another run
        game.Pick("BasementSilverKey");
        game.Unlock("pumpLock");
        game.Pick("BasementCardBlue");
        game.Unlock("workshopLock");
        game.Pick("BasementGreenKey");
        game.Unlock("cageLock");
        game.Pick("BasementWaterValve");
        game.Use(game.Find("gatePanel"));
        game.Until(
            "the pipe gate is up", [&] { return game.Find("pipeGate").GetPosition().y > 2.2f; }, 600);
        game.TakePicture("Basement1");
        auto& code = *game.Find("codeLock").Find<LockCode>();
        game.Use(game.Find("codeLock"));
        // The digits are read from the lock itself, so the test works with whatever code it has. A
        // code of 4, 0, 7 is typed as three presses and then confirmed with Enter.
        for (const int digit : code.Code())
            game.Press(std::to_string(digit));
        game.Press("Enter");
        game.Until("the code is right", [&] { return !code.IsLocked(); });
        game.Step(90);
        game.Pick("BasementAlienKey");
        game.Use(game.Find("keyMachine/panel"));
        game.Step(60);
        game.TakePicture("Basement2");
        game.Until(
            "the key is active",
            [&] { return game.Find("keyMachine/panel").Find<AlienKeyButtonActivationPanel>()->IsAlreadyUsed(); }, 900);
        game.Step(120);
        game.TakePicture("Basement3");
        // The same key is picked up a second time: it went into the machine above and is taken out
        // again once the panel says it has been used.
        game.Pick("BasementAlienKey");

        game.Use(game.Find("turretButton/button"));
        game.Until("the turret sleeps", [&] { return !game.Find("turret").Find<Turret>()->IsWork(); });
        auto& levers = *game.Find("levers/lock").Find<LockRandomLevers>();
        // Only levers that are still off are used. If lever 2 is on from the beginning, just 1 and
        // 3 are moved, and the lock opens with all three on.
        for (int lever = 1; lever <= 3; ++lever)
            if (auto& handle = game.Find("levers/lever" + std::to_string(lever));
                !handle.Find<LockRandomLeversLever>()->turnOn)
                game.Use(handle);
        game.Until("the vault is open", [&] { return !levers.IsLocked(); });
        game.Step(60);
        game.Pick("BasementCardRed");
        game.TakePicture("Basement4");
        game.Use(game.Find("gatePanel/mount"));
        game.Step(90);
        game.Use(game.Find("waterPanel"));
        game.Until(
            "the water runs", [&] { return game.Find("water").IsActive(); }, 600);
        game.TakePicture("Basement5");
        game.Use(game.Find("field"));
        game.Until("the field is gone", [&] { return !game.Find("barrier").IsActive(); });
        for (const char* slot : {"cardSlot", "keySlot"})
        {
            game.Use(game.Find("portal/" + std::string(slot)));
            game.Step(150);
            game.TakePicture("Basement6" + std::string(slot));
            // The panel must have finished with one slot before the next slot or the button is
            // used.
            game.Until(
                "it's in", [&] { return !game.Find("portal/panel").Find<PortalPanelController>()->IsInteracting(); },
                600);
            game.Step(90);
        }
        game.Use(game.Find("portal/button"));
        game.Step(150);
        game.TakePicture("Basement7");
        const Vector3 portal = game.Find("portal/trigger").GetPosition();
        game.GoTo(portal - Vector3{0, 0, 2});
        game.LookAt(portal);
        // W stays down during the wait, so he walks on from two units before the portal into its
        // trigger until the active level changes.
        Input::Key("W", true);
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads to the greenhouse", [&] { return scenes.ActiveLevelName() == "Level3"; }, 600);
    }
}
