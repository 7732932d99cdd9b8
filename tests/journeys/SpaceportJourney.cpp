/*
 * Plays the spaceport level alone, from its start to the launch of the ship. The things are
 * gathered in the order in which they open the way: tools first, then the energy cells, then the
 * charging station and the launch. Waits on the level's own state stand where a step takes an
 * uncertain time.
 */
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/inventory/ItemsHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/earth/spaceport/ShipChargingStationDataHolder.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Spaceport, FromThePortalToTheLaunch)
    {
        LevelJourney game("Level3");
        game.Step(60);
        game.Get<NpcLevelSpawner>().Ridazizu()->SetIgnorePlayer(true); // he gets another run
        game.Use(game.Find("tabletStand"));
        game.Step(30);
        game.Pick("PortNippers");
        game.Pick("PortCellStore");
        game.Pick("PortShovel");
        game.Use(game.Find("vine1/knot"));
        game.Step(120);
        game.Pick("PortCellVine");
        game.Key("2", 2); // the shovel
        game.Step(90);
        game.TakePicture("Port1");
        game.Use(game.Find("grave"));
        // Digging takes its time, so the inventory is asked, by type and by id, instead of
        // trusting a fixed number of frames.
        game.Until("the buried cell is his", [&] { return game.Get<ItemsHolder>().IsInInventory(ItemType::EnergyCell, "PortCellBuried"); });
        game.Step(60);
        game.Use(game.Find("fountain/off"));
        game.Step(120);
        game.Pick("PortCellBody");
        game.Pick("PortCellMouth");
        game.TakePicture("Port2");
        game.Pick("PortCellBay");
        game.Use(game.Find("station"));
        game.Until(
            "the ship is charged", [&] { return game.Get<ShipChargingStationDataHolder>().IsStationChargeFilled(); });
        game.Step(60);
        game.TakePicture("Port3");
        game.Use(game.Find("launch/body"));
        // In a game begun directly in this level the name is empty until a level is set off, so a
        // name of whatever kind means that the launch has worked.
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "the ship flies", [&] { return scenes.ActiveLevelName() != ""; }, 600);
    }
}
