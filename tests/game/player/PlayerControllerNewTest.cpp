/*
 * Plays a level with the player in it and checks where he spawns, which state flags a tagged
 * trigger area gives him, and that a death zone starts the level again. The tests move scene
 * objects or call the spawner, then read the outcome from the player's position, his record and
 * PlayerStateHolder. Areas act by contact, so frames have to be stepped after a move before a flag
 * is read.
 */
#include "game/player/PlayerControllerNew.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerSpawnController.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    TEST(PlayerControllerNew, HeComesToTheRememberedPlaceOnce)
    {
        PlayerJourney journey;
        const Vector3 start = journey.Find("course/start").GetPosition(),
                      portal = journey.Find("course/portal").GetPosition();
        EXPECT_LT(Distance(journey.GetPosition(), start), 0.1f);
        auto& record = journey.game.GetContainer().Resolve<PlayerDataHolder>().Data();
        auto& spawner = journey.Get<PlayerSpawnController>();
        for (const auto& [remembered, place] : {std::pair(PlayerSpawnPointType::Portal, portal),
                 {PlayerSpawnPointType::Default, start}, {PlayerSpawnPointType::Crane, start}})
        {
            // Written anew for each round, because a spawn sets the record back to Default; a
            // second spawn without this would lead to the start again.
            record.rememberedSpawnPoint = remembered;
            spawner.SpawnPlayer();
            EXPECT_EQ(journey.GetPosition(), place);
            EXPECT_EQ(record.rememberedSpawnPoint, PlayerSpawnPointType::Default);
        }
    }

    TEST(PlayerControllerNew, TaggedAreasChangeWhatHeIs)
    {
        PlayerJourney journey;
        auto& state = journey.Get<PlayerStateHolder>();
        SceneObject& area = journey.GetScene().Add("Area");
        area.Add<BoxCollider>().SetTrigger(true);
        int left = 0;
        // Adds 1 only if the safe flag is still set when the exit is told. Leaving the dangerous
        // zone may add 0 at most, leaving StopChasing adds 1, so the sum must be 1.
        journey.Get<PlayerAction>().ExitFromSaveZone.Add(
            &area, [&] { left += state.HasState(PlayerState::IsPlayerInSafeZone); });
        for (const auto& [tag, flag] : {std::pair("DangerousZone", PlayerState::IsDangerousZone),
                 {"StopChasing", PlayerState::IsPlayerInSafeZone}})
        {
            area.tag = tag;
            area.SetPosition(journey.GetPosition());
            journey.Step(3);
            EXPECT_TRUE(state.HasState(flag)) << tag;
            area.SetPosition({0, 50, 0});
            journey.Step(3);
            EXPECT_FALSE(state.HasState(flag)) << tag;
        }
        EXPECT_EQ(left, 1) << "told while he still counts as safe";
    }

    TEST(PlayerControllerNew, ADeathZoneStartsTheLevelAgainEvenForACaughtPlayer)
    {
        PlayerJourney journey;
        // Caught before the area exists, so the restart has to work from that state and also clear
        // the flag.
        journey.Find("player").Find<PlayerControllerNew>()->Catch();
        SceneObject& area = journey.GetScene().Add("Area");
        area.tag = "DeathZone";
        area.Add<BoxCollider>().SetTrigger(true);
        area.SetPosition(journey.GetPosition());
        journey.WaitFor("Tap to continue", 1500);
        journey.Press("Tap to continue");
        journey.WaitFor("Throw", 600);
        EXPECT_FALSE(journey.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
    }
}
