/*
 * Plays the find-item minigame of the level ZuzeRuze in a running game and checks with which
 * reason it ends. The fixture places the player, starts the minigame and gathers what EndGameEvent
 * reports in outcomes; its tests then walk, take, drop or make noise and compare that list. The
 * last test stands outside the fixture, because each of its tries needs a game of its own.
 */
#include "engine/input/Input.h"
#include "game/core/flow/SceneController.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/minigames/finditem/MinigameFindItemFacade.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "tests/journeys/MinigamePlayer.h"

namespace
{
    struct SearchJourney : testing::Test
    {
        SearchJourney()
        {
            // Subscribed before StartGame, so that an ending is recorded however early it comes.
            facade.EndGameEvent.Add(&listener, [this](EndGameReason reason) { outcomes.push_back(reason); });
            game.Step(60);
            game.Get<PlayerControllerNew>().SetPositionAndRotation({5, 6.1f, 20.5f}, {});
            game.Step(10);
            facade.StartGame();
            game.Until("he sleeps", [&] { return facade.IsInProgress(); });
        }
        Object listener;
        PlayerJourney game{"ZuzeRuze"};
        // Bound to an object inside game, so it has to stay declared below it: members are built
        // in the order of their declaration.
        MinigameFindItemFacade& facade = game.Get<MinigameFindItemFacade>();
        std::vector<EndGameReason> outcomes;
    };

    TEST_F(SearchJourney, CreepingOutWithTheRightThingWins)
    {
        game.Step(30);
        game.TakePicture("Search1");
        EXPECT_TRUE(MinigamePlayer::Search(game));
        EXPECT_EQ(outcomes.size(), 1u);
    }

    // As after a quit with the disc in his pocket: none lies there any more.
    TEST_F(SearchJourney, WhatHeCarriesAtTheStartCountsAsFound)
    {
        // Ends the run that the constructor began. Whatever this reports is cleared from outcomes
        // below, so that the list at the end belongs to the second run alone.
        facade.EndGame(EndGameReason::Close);
        game.Step(5);
        outcomes.clear();
        for (auto* each : game.GetScene().FindAll<MinigameFindItemView>())
            if (each->MinigameItemType() == FindItemType::Correct)
                game.Get<ItemsReferencesMediator>().AddToInventory(*each->GetObject().Find<BackpackItem>(), false);
        facade.StartGame();
        game.Until("he sleeps again", [&] { return facade.IsInProgress(); });
        game.Key("C", 3);
        game.Step(30);
        for (const float x : {5.f, 1.5f}) // past him and out
            game.GoTo({x, 6, 12.5f});
        game.Until(
            "it is won", [&] { return !outcomes.empty(); }, 120);
        EXPECT_THAT(outcomes, testing::ElementsAre(EndGameReason::Win));
    }

    TEST_F(SearchJourney, WhatHeHasDroppedDoesNotLeaveWithHim)
    {
        auto& things = game.Get<ItemsReferencesMediator>();
        auto& owned = game.Get<ItemsHolder>();
        const ItemType disc = ItemType::CompactDisc;
        const auto takeIt = [&]
        {
            game.Use(things.FindReferenceInScene(disc)->GetObject());
            game.Until("he has it", [&] { return owned.IsInInventory(disc); });
        };
        game.Key("C", 3);
        game.Step(30);
        takeIt();
        game.Get<PlayerInteractSystem>().HideItemInHands(); // thrown from them, it breaks
        game.GoTo({5, 6, 12.5f});
        things.DropItemAsync(*owned.GetItem(disc), false);
        // The drop finishes some frames after the call, so he may walk on only when the inventory
        // has let go of the disc.
        game.Until("it lies there", [&] { return !owned.IsInInventory(disc); });
        game.Step(60);
        game.GoTo({1.5f, 6, 12.5f});
        game.Step(120);
        // He has stood outside for 120 frames without the disc: leaving alone must not end the
        // game.
        EXPECT_THAT(outcomes, testing::IsEmpty());
        takeIt();
        for (const float x : {5.f, 1.5f}) // he may have reached it from the door
            game.GoTo({x, 6, 12.5f});
        game.Until(
            "it is won", [&] { return !outcomes.empty(); }, 120);
        EXPECT_THAT(outcomes, testing::ElementsAre(EndGameReason::Win));
    }

    TEST_F(SearchJourney, TwoNoisesAtOnceBothCountAndWakeHim)
    {
        game.Until("all is quiet", [&] { return facade.NoiseLevel() == 0; });
        auto& player = game.Get<PlayerControllerNew>();
        player.SetNoise(NoiseSource::Footstep);
        player.SetNoise(NoiseSource::StrongThrow);
        // No frame passes between the two calls, so both have to add to the level: 0 becomes 5.
        // Twenty frames later it has sunk to 4, and one more footstep is enough to begin the
        // ending.
        EXPECT_EQ(facade.NoiseLevel(), 5);
        game.Step(20);
        EXPECT_EQ(facade.NoiseLevel(), 4);
        player.SetNoise(NoiseSource::Footstep);
        EXPECT_TRUE(facade.IsEnding());
        game.Step(20);
        game.TakePicture("Search4");
        auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until("the level starts again", [&] { return scenes.ActiveLevelName() == "ZuzeRuze"; });
        EXPECT_THAT(outcomes, testing::ElementsAre(EndGameReason::Lose));
    }

    TEST(SearchTries, APersonWinsNowAndThen)
    {
        int wins = 0;
        for (int i = 0; i < 2; ++i)
        {
            PlayerJourney again("ZuzeRuze", std::uint64_t(i + 1)); // a loss ends the level
            again.Step(60);
            // The spot where the tests above go to leave, so each try starts from the way out.
            again.Get<PlayerControllerNew>().SetPositionAndRotation({1.5f, 6.1f, 12.5f}, {});
            again.Step(10);
            again.Get<MinigameFindItemFacade>().StartGame();
            // Adds 1 for a win and 0 for a loss; one loss in the two tries is allowed.
            wins += MinigamePlayer::Search(again, false);
        }
        EXPECT_GE(wins, 1);
    }
}
