/*
 * Drives the shooting minigames and the camera search in a running level and checks both their
 * geometry and their course. Each test builds its own LevelJourney and calls LeaveInPeace; those
 * that play a game start it through its facade and step until IsInProgress turns true. The
 * geometry checks share one method: take the way from an eye to a target, turn it into the frame
 * of the mount, compare its angles with GunAim::Within, and cast a ray for obstacles. What a game
 * needs beforehand, such as passed tutorial stages or saved signs, is written into the data
 * holders before the start.
 */
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/ai/policeman/Policeman.h"
#include "game/data/records/ApplesHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasData.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/cameras/Glyphs.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    // Who comes in a wave can be shot from his gun, and the gun can be turned to him.
    void CheckSight(PlayerJourney& game, const GunGame& gunGame, std::initializer_list<SpawnType> waves, float height)
    {
        // The eye is where the gun's camera stands at this moment, so the game must be running and
        // the camera settled before this is called.
        const Transform& root = gunGame.Gun()->RotationRoot();
        const Vector3 eye = gunGame.Gun()->Camera().GetPosition();
        const AimLimits& limits = gunGame.Rules().limits;
        for (const SpawnType type : waves)
            for (const SpawnItemData& each : game.Get<SpawnProvider>().GetSpawnData(type))
            {
                // The target is a point above the spawn position, because a ray to the position
                // itself would end at the floor; the callers pass 0.8 for cats, 1 for dendroids
                // and 0.1 for bugs.
                const Vector3 way = each.position + Vector3{0, height, 0} - eye;
                // The ray stops 0.3 short, so that what touches the target point itself isn't
                // taken for an obstacle: a target 10 away is checked over 9.7.
                const RayHit hit = Physics::Raycast(eye, way.Normalized(), way.Length() - 0.3f);
                // The limits are compared in the frame of the root's parent, which doesn't turn
                // with the gun. Measured against the root itself, the angles would depend on where
                // the gun happens to aim.
                const Vector3 angles
                    = Quaternion::LookRotation(root.GetParent()->GetRotation().Inverse() * way).EulerAngles();
                // An enemy that already stands in the way is no obstacle. The message reads
                // hit.object, which is fine because it is only evaluated when the expectation
                // fails, and that needs a hit.
                EXPECT_TRUE(!hit || hit.object->FindInParents<GunEnemyView>() != nullptr)
                    << Records::ToText(each.position, true) << " is behind " << hit.object->name;
                // Yaw goes with the horizontal limit, pitch with the vertical one. The remainder
                // folds full turns away: an angle of 350 against an allowed -10 differs by 360,
                // which counts as 0, while a target 5 degrees beyond a limit keeps its 5 and
                // fails.
                for (const auto& [angle, limit] : {std::pair(angles.y, limits.horizontal), {angles.x, limits.vertical}})
                    EXPECT_NEAR(std::remainder(angle - GunAim::Within(angle, limit), 360.0f), 0, 0.1f)
                        << Records::ToText(each.position, true) << " at " << Records::ToText(angles, true);
            }
    }

    // Runs one game from start to victory: start, check the sight, win, see the banner come and
    // go. Facade must be a game with a gun, since it is handed on to CheckSight.
    template <class Facade>
    void Look(LevelJourney& game, const std::string& name, std::initializer_list<SpawnType> waves, float height)
    {
        auto& facade = game.Get<Facade>();
        facade.StartGame();
        game.Until("it runs", [&] { return facade.IsInProgress(); });
        // Four seconds at 60 steps each, so that the camera is read where it stands during play.
        game.Step(240);
        CheckSight(game, facade, waves, height);
        game.TakePicture(name);
        // The win is declared instead of shot for, so the end is tested without depending on
        // anybody's aim.
        facade.EndGame(EndGameReason::Win);
        game.Step(10);
        EXPECT_TRUE(game.Sees("You won!"));
        game.TakePicture(name + "Won");
        game.Step(150);
        EXPECT_FALSE(game.Sees("You won!"));
        // The controls must be given back once the banner has gone, or the player would be stuck
        // in the level after his victory.
        EXPECT_FALSE(game.Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled));
    }

    TEST(GunsJourney, EachEnemyComesIntoSight)
    {
        // All three games are played in the same level one after the other, so each but the first
        // also has to start from what its predecessor left behind.
        LevelJourney game("Level1");
        game.LeaveInPeace();
        Look<MinigameRobocatFacade>(
            game, "Cats", {SpawnType::MinigameRobocatWavesRanged, SpawnType::MinigameRobocatWavesMelee}, 0.8f);
        Look<MiniDendroidFacade>(game, "Dendroids", {SpawnType::MiniDendroidWaves}, 1);
        Look<MinigameBugsFacade>(game, "Bugs", {SpawnType::MinigameBugsWaves}, 0.1f);
    }

    TEST(GunsJourney, OnlyTheCrossEndsAGame)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        // With all five stages passed beforehand, the tutorial doesn't stand between the start of
        // the camera game and the keys pressed below.
        game.game.GetContainer().Resolve<CamerasMiniGameTutorialHolder>().Data().passedStages = {TutorialStage::First,
            TutorialStage::Second, TutorialStage::Third, TutorialStage::Fourth, TutorialStage::Fifth};
        // The list type is spelled out because the two pointers are of different classes, from
        // which no common element type would be deduced.
        for (MinigameFacade* each :
            std::initializer_list<MinigameFacade*>{&game.Get<MinigameBugsFacade>(), &game.Get<CamerasMiniGameFacade>()})
        {
            each->StartGame();
            game.Until("it runs", [&] { return each->IsInProgress(); });
            game.Step(60);
            // P must leave the game in progress, and X, half a second later, must end it. The
            // first expectation also proves that the game hasn't ended by itself before X is
            // pressed.
            game.Key("P", 2);
            game.Step(30);
            EXPECT_TRUE(each->IsInProgress());
            game.Key("X", 2);
            game.Step(30);
            EXPECT_FALSE(each->IsInProgress());
            // Another second lets the closed game clear away before the next one starts in the
            // same level.
            game.Step(60);
        }
    }

    // Those of later waves are the first ones again.
    TEST(GunsJourney, WhoComesAgainLives)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        // The second round is the real test: it asks the pool for the same name after the first
        // cat has been shot, so what its death left behind would show here.
        for (int life = 0; life < 2; ++life)
        {
            game.Get<ViewPool>().PopAsync<GunEnemyView>("MinigameRobocatRanged", {30, 0, 0}, {});
            game.Step(2);
            auto* cat = game.GetScene().Find<GunEnemyView>();
            ASSERT_NE(cat, nullptr);
            // Equal bounds leave nothing to chance in the attack interval.
            cat->Init({.attackIntervalMin = 5, .attackIntervalMax = 5});
            game.Step(120);
            // Two seconds after Init he must still be there. If something from the first death
            // carried over and switched him off again, this would stop the test in life 1.
            ASSERT_TRUE(cat->GetObject().IsActive()) << "in life " << life;
            cat->HandleBulletHit(BulletAttribute::None);
            // The pointer is still read after the hit, so the view has to be switched off when it
            // dies, not destroyed.
            game.Until("it has gone", [&] { return !cat->GetObject().IsActive(); });
        }
    }

    // A sign at a wall that runs along the camera's sight is a line which nobody keeps the crosshair on.
    TEST(GunsJourney, EachSignTurnsToACameraOfItsRoom)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        const auto& data = game.Get<PoliceCamerasMiniGameData>();
        std::vector<std::string> all;
        // The uid of a sign isn't a field of its spawn data but is packed in the additionalData
        // text, so each one is parsed to get it.
        for (const SpawnItemData& each : game.Get<SpawnProvider>().GetSpawnData(SpawnType::MinigamePoliceCamerasGlyphs))
        {
            PoliceCamerasGlyphAdditionalData sign;
            Records::FromText(each.additionalData, sign);
            all.push_back(sign.uid);
        }
        // Saved uids are what the game takes up again when it starts, so with all of them entered,
        // all signs appear at once instead of a selection. This has to happen before StartGame;
        // the count below confirms it.
        game.game.GetContainer().Resolve<CamerasMiniGameDataHolder>().Data().savedGlyphUids = all;
        auto& facade = game.Get<CamerasMiniGameFacade>();
        facade.StartGame();
        game.Until("it runs", [&] { return facade.IsInProgress(); });
        const auto signs = game.GetScene().FindAll<PoliceCamerasGlyphView>();
        EXPECT_EQ(signs.size(), all.size());
        for (const PoliceCamerasGlyphView* sign : signs)
        {
            // The largest angle at which a camera of the room sees the sign's width. It stays 0
            // when none qualifies, and then the check below fails too.
            float widest = 0; // degrees
            for (const PoliceCameraData& camera : data.cameras)
            {
                const Vector3 eye = camera.transform->GetPosition(), way = sign->GetTransform().GetPosition() - eye;
                const Vector3 angles
                    = Quaternion::LookRotation(camera.transform->GetRotation().Inverse() * way).EulerAngles();
                // Unlike in CheckSight the ray runs the full length, because the sign itself may
                // be hit and is recognised as such below.
                const RayHit hit = Physics::Raycast(eye, way.Normalized(), way.Length());
                // A camera doesn't count if it belongs to another room, can't turn far enough
                // sideways, or has something other than this sign in its way.
                if (camera.room != sign->additionalData.room
                    || std::abs(std::remainder(angles.y - GunAim::Within(angles.y, camera.limitsHorizontal), 360))
                        > 0.1f
                    || (hit && hit.object->FindInParents<PoliceCamerasGlyphView>() != sign))
                    continue;
                // The cosine between the sign's front and the way back to the camera: 1 when seen
                // face on, 0 when seen along its surface, negative from behind.
                const float facing = -Dot(way.Normalized(), sign->GetTransform().GetForward());
                // For small angles, width over distance is the angle in radians, here turned into
                // degrees. Face on at 5 units it gives 0.7 / 5 = 0.14, about 8 degrees; with
                // facing at 0.1 only 0.8 is left, which is below the 1.5 demanded. Even face on, a
                // sign may be no more than about 26 units away.
                widest = std::max(widest, 0.7f * facing / way.Length() * 180 / 3.14f);
            }
            EXPECT_GT(widest, 1.5f) << sign->additionalData.uid;
            // Each blocking place needs walkable ground within 0.3, or nobody could get to it.
            for (const auto& place : sign->additionalData.blockPositions)
                EXPECT_TRUE(Navigation::SamplePosition(place.position, 0.3f)) << sign->additionalData.uid;
        }
    }

    TEST(GunsJourney, WhoStrikesACameraCanBeShockedFromIt)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        // No game is started here; the cameras and their hit points are read from the level's data
        // alone.
        const auto& data = game.Get<PoliceCamerasMiniGameData>();
        for (const PoliceCameraData& camera : data.cameras)
        {
            const Vector3 eye = camera.transform->GetPosition();
            // The shot is aimed 1.5 above the hit point, at the body of whoever stands there and
            // not at his feet.
            const Vector3 way = camera.hitPoint->GetPosition() + Vector3{0, 1.5f, 0} - eye;
            const Vector3 angles
                = Quaternion::LookRotation(camera.transform->GetRotation().Inverse() * way).EulerAngles();
            const std::string name = "at " + Records::ToText(camera.hitPoint->GetPosition(), true);
            const RayHit hit = Physics::Raycast(eye, way.Normalized(), way.Length());
            // Nothing at all may be hit on the way, since there is no figure at the hit point to
            // be excused.
            EXPECT_FALSE(hit) << hit.object->name << " hides " << name;
            for (const auto& [angle, limits] :
                {std::pair(angles.y, camera.limitsHorizontal), {angles.x, camera.limitsVertical}})
                EXPECT_NEAR(std::remainder(angle - GunAim::Within(angle, limits), 360), 0, 0.1f) << name;
        }
    }

    TEST(GunsJourney, TheCamerasFindTheSigns)
    {
        // The whole course in one go: tutorial, search, reward, box, film and what the film leaves
        // behind. Each wait relies on the step before it, so the order can't be changed.
        LevelJourney game("Level1");
        game.LeaveInPeace();
        auto& saved = game.game.GetContainer().Resolve<CamerasMinigamePersistentDataHolder>();
        saved.Data().glyphsProgress = 10; // one more game, and he gets his first box
        auto& facade = game.Get<CamerasMiniGameFacade>();
        facade.StartGame();
        game.Until("it runs", [&] { return facade.IsInProgress(); });
        // The tutorial isn't marked as passed here, so its five stages are clicked through, one
        // Continue each.
        for (int i = 1; i <= 5; ++i)
        {
            game.WaitFor("Continue");
            game.Step(20);
            game.Key("Return");
        }
        game.Step(30);
        GunPlayer::SearchCameras(game);
        game.Step(30);
        EXPECT_TRUE(game.Sees("You won!"));
        game.WaitFor("Your next box", 600);
        game.Step(150);
        game.TakePicture("CamerasReward");
        game.WaitFor("Later", 900); // what was in the box
        game.Step(30);
        game.TakePicture("CamerasBox");
        // He is switched on before the film starts, because his state is checked once it is over.
        Policeman& policeman = *game.Get<NpcLevelSpawner>().Policeman();
        policeman.GetObject().SetActive(true);
        game.Press("Later");
        game.WaitFor("Skip", 900);
        game.Step(120);
        game.TakePicture("CamerasFilm1");
        game.Step(400);
        game.TakePicture("CamerasFilm2");
        game.WaitUntilGone("Skip", 900);
        // The Skip button disappears before the film's result is certain, so the saved flag is
        // awaited before the state and the view are checked.
        game.Until("it is over", [&] { return saved.Data().isCinematicWatched; });
        EXPECT_EQ(policeman.CurrentState().StateType(), StateAiType::PolicemanVanAmbush);
        game.Step(60);
        EXPECT_EQ(game.Get<SpawnProvider>().GetViews(SpawnType::MinigamePoliceCamerasCinematicComplete).size(), 1u);
        game.TakePicture("CamerasAfter");
    }

    // Closed, it goes on with what is left; won, the next one costs apples, and only once it is played.
    TEST(GunsJourney, AnotherSearchIsPaidWhenItBegins)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        game.isWithMouse = true;
        game.game.GetContainer().Resolve<CamerasMiniGameTutorialHolder>().Data().passedStages = {TutorialStage::First,
            TutorialStage::Second, TutorialStage::Third, TutorialStage::Fourth, TutorialStage::Fifth};
        auto& apples = game.game.GetContainer().Resolve<IApplesHolder>();
        auto& session = game.game.GetContainer().Resolve<CamerasMiniGameDataHolder>();
        auto& facade = game.Get<CamerasMiniGameFacade>();
        // Begins through Use, the way that asks for payment, and not through StartGame as in the
        // other tests.
        const auto begin = [&]
        {
            facade.Use();
            game.Until("it runs", [&] { return facade.IsInProgress(); });
        };
        begin();
        // A copy, not a reference, or the later comparison would hold the list against itself.
        const auto hidden = session.Data().savedGlyphUids;
        // Five seconds must pass so that resuming can be told from starting afresh: a clock set
        // back to full would differ from timeLeft by about 5, far beyond the tolerance of 1.
        game.Step(300);
        const float timeLeft = facade.TimeLeft();
        facade.EndGame(EndGameReason::Close);
        game.Step(30);
        begin();
        EXPECT_EQ(session.Data().savedGlyphUids, hidden);
        EXPECT_NEAR(facade.TimeLeft(), timeLeft, 1);
        GunPlayer::SearchCameras(game);
        game.WaitFor("Continue", 900);
        game.Step(200);
        game.Press("Continue");
        game.Step(30);

        // The two amounts lie on either side of the price. With 49 the search must not begin and
        // the 49 stay; with 50 it begins and 0 are left.
        for (const int owned : {49, 50})
        {
            // The purse is emptied first so that it holds exactly the amount under test, whatever
            // the level began with.
            apples.ReduceGoldenApples(apples.GetGoldenApplesCount(), {}, {});
            apples.AddGoldenApples(owned, {}, {});
            facade.Use();
            game.WaitFor("Yes");
            game.Step(20);
            game.Press("Yes");
            game.Step(90);
            EXPECT_EQ(facade.IsInProgress(), owned == 50);
            EXPECT_EQ(apples.GetGoldenApplesCount(), owned == 50 ? 0 : 49);
            game.Key("Escape");
            game.Step(30);
        }
    }
}
