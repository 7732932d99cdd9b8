/*
 * Checks what a film does to the level around it by writing the state of HUD, player, pause, safe
 * zone, sound and characters as one line of text and comparing these lines before, during and
 * after. Films are instantiated from templates into the running scene, and their Ending and
 * CinematicEnd events are recorded so that order and number can be checked. They are watched to
 * the end, skipped, switched off or broken off by loading the menu. A parameterised suite beside
 * these tests only takes pictures.
 */
#include "engine/audio/Audio.h"
#include "engine/scene/Template.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/cinematics/CutScene.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/Story.h"
#include "tests/journeys/LevelJourney.h"

// A cinematic takes the level away and gives the same one back.
namespace
{
    struct FilmJourney : LevelJourney
    {
        using LevelJourney::LevelJourney;

        // Each fact adds its name or "no " and its name, followed by a comma and a space. With the
        // HUD off and the player there, the text begins "no hud, player, ". The trailing separator
        // belongs to the text, so expected strings need it too. A hunter or policeman who doesn't
        // exist reads the same as one who is inactive.
        std::string Describe()
        {
            auto& characters = Get<NpcLevelSpawner>();
            std::string text;
            const auto tell
                = [&](const std::string& what, bool is) { text += (is ? "" : "no ") + what + (is ? ", " : ", "); };
            tell("hud", Get<HudHandler>().IsHudActive());
            tell("player", Find("player").IsActive());
            tell("pause", Get<TimeManager>().IsPause());
            tell("safety", Get<PlayerStateHolder>().HasState(PlayerState::IsPlayerInSafeZone));
            tell("sounds", !Audio::GetBus("bus:/Sounds").isMuted);
            tell("music", !Audio::GetBus("bus:/Themes").isPaused);
            tell("hunter", characters.Ridazizu() != nullptr && characters.Ridazizu()->GetObject().IsActive());
            tell("policeman", characters.Policeman() != nullptr && characters.Policeman()->GetObject().IsActive());
            return text;
        }
        SceneObject& Create(const std::string& name) { return Assets::Load<Template>(name)->Instantiate(GetScene()); }
    };

    struct Film
    {
        const char *scene, *name;
        // Kept in ascending order, because each picture waits until the timeline has reached its
        // moment.
        std::vector<float> moments; // seconds
    };
    // GoogleTest finds this function by its name and uses it to show the parameter; without it the
    // struct would be printed as raw bytes.
    void PrintTo(const Film& film, std::ostream* out) { *out << film.name; }
    class Films : public testing::TestWithParam<Film>
    {
    };
    INSTANTIATE_TEST_SUITE_P(All, Films,
        testing::Values(Film{"ZuzeRuze", "CityIntro", {3, 7.2f, 12}}, Film{"RoviZav", "LaboratoryIntro", {3, 7, 12}},
            Film{"Level1", "HouseIntro", {3, 7, 12}}, Film{"Level2", "BasementIntro", {3, 7, 12}},
            Film{"Level3", "SpaceportIntro", {3, 8, 13}}, Film{"RoviZav", "LaboratoryFinal", {3, 6, 9.5f}},
            Film{"Level1", "TutorialIntro", {3, 8, 13}}, Film{"Level1", "TutorialDrone", {2, 4, 7}},
            Film{"Level1", "TutorialEnd", {2, 6, 9, 10, 13, 18}},
            Film{"ZuzeRuze", "TreePlanted", {2, 5.6f, 9, 11, 17.8f, 19.5f, 22, 28, 34}},
            Film{"ZuzeRuze", "PortalOpens", {1.5f, 3.4f, 4, 8}}, Film{"Level3", "ShipLaunches", {2, 3.4f, 4.6f, 8}}));

    // PICTURES=1 ./test Films: three pictures of each, for whoever works on them.
    TEST_P(Films, Show)
    {
        // Checked before the level is built, so an ordinary run spends no time on these films.
        if (std::getenv("PICTURES") == nullptr)
            GTEST_SKIP() << "only on demand";
        const Film& film = GetParam();
        FilmJourney game(film.scene);
        game.Step(30);
        SceneObject& object = game.Create(film.name);
        const auto* timeline = object.Find<Timeline>();
        // Not every template carries a BaseCinematic; the others are played through their
        // CutScene, which takes no source.
        if (auto* cinematic = object.Find<BaseCinematic>())
            cinematic->Play(CinematicSource::QuestIntro);
        else
            object.Find<CutScene>()->Play();
        for (const float moment : film.moments)
        {
            game.Until(
                "it has come so far", [&] { return timeline->GetTime() >= moment; }, 1000);
            // The fraction is cut off, so 7.2 gives "CityIntro7". Two moments of one film within
            // the same whole second would get the same picture name.
            game.TakePicture(film.name + std::to_string(int(moment)));
        }
    }

    struct Player : FilmJourney
    {
        // Subscribes to both events before playing, so neither can be missed, even if one came at
        // once.
        BaseCinematic& Play(const std::string& name, CinematicSource source)
        {
            auto& cinematic = *Create(name).Find<BaseCinematic>();
            cinematic.Ending.Add(&listener, [] { Tell("ending"); });
            cinematic.CinematicEnd.Add(&listener, [] { Tell("end"); });
            cinematic.Play(source);
            return cinematic;
        }
        using FilmJourney::FilmJourney;
        Object listener;
    };

    TEST(Cinematics, GiveTheLevelBackAsItWas)
    {
        story.clear(); // of another test, in the same run
        Player game("Level1");
        game.Step(60);
        // Makes the state before the film an uneven one: a film that simply switched everybody on
        // at its end would fail the comparison below.
        game.Get<NpcLevelSpawner>().Policeman()->GetObject().SetActive(false); // he was away before
        const std::string before = game.Describe();

        const Ref<BaseCinematic> watched(game.Play("TutorialDrone", CinematicSource::QuestCustom));
        game.Step(80);
        // While the film runs the level isn't paused, but the player counts as being in the safe
        // zone.
        EXPECT_EQ(game.Describe(), "no hud, no player, no pause, safety, no sounds, music, no hunter, no policeman, ");
        // Two entries mean that both events have come. The same wait is used again below, which
        // relies on Story() emptying the list when it is read.
        game.Until(
            "it is over", [&] { return story.size() == 2; }, 900);
        EXPECT_EQ(Story(), "ending end");
        EXPECT_EQ(game.Describe(), before) << "watched";
        watched->GetObject().Destroy();

        const Ref<BaseCinematic> skipped(game.Play("HouseIntro", CinematicSource::QuestIntro));
        game.WaitFor("Skip");
        game.Press("Skip");
        game.Press("Skip"); // the cover is closing: nothing happens twice
        game.Until("it is over", [&] { return story.size() == 2; });
        game.Step(90);
        EXPECT_EQ(Story(), "ending end");
        EXPECT_EQ(game.Describe(), before) << "skipped";
        skipped->GetObject().Destroy();

        const Ref<BaseCinematic> switchedOff(game.Play("HouseIntro", CinematicSource::QuestIntro));
        game.Step(80);
        // Nobody skips and the film doesn't reach its end, yet both events must come once and the
        // level must be given back.
        switchedOff->GetObject().SetActive(false);
        game.Step(90);
        EXPECT_EQ(Story(), "ending end");
        EXPECT_EQ(game.Describe(), before) << "switched off in the middle of it";

        game.Play("TutorialEnd", CinematicSource::QuestFinal); // its music stands still
        game.Step(120);
        EXPECT_TRUE(Audio::GetBus("bus:/Themes").isPaused);
        // Leaves the level while the film is still running. The buses and the clock outlast the
        // scene, so a pause or mute left behind would be noticed in the menu.
        game.game.GetContainer().Resolve<SceneController>().LoadMainMenu();
        game.WaitFor("Play", 1800);
        EXPECT_FALSE(Audio::GetBus("bus:/Themes").isPaused) << "broken off";
        EXPECT_FALSE(Audio::GetBus("bus:/Sounds").isMuted);
        EXPECT_GT(FrameLoop::Current().GetClock().scale, 0);
        // The list is shared between tests, so whatever the broken-off film told is dropped here.
        story.clear();
    }

    TEST(Cinematics, OneThatIsSwitchedOffBehindItsLastCoverEndsOnce)
    {
        LevelJourney game("Level1");
        game.Step(60);
        auto& film = *Assets::Load<Template>("TutorialDrone")->Instantiate(game.GetScene()).Find<BaseCinematic>();
        Object listener;
        std::string told;
        film.Ending.Add(&listener, [&] { told += "ending "; });
        film.CinematicEnd.Add(&listener, [&] { told += "end "; });
        film.Play(CinematicSource::QuestCustom);
        // The wait is over with the first event, which is meant to leave the object switched off
        // between Ending and CinematicEnd. The exact text below then shows that the second event
        // still comes and that neither comes twice.
        game.Until(
            "the last cover is closed", [&] { return !told.empty(); }, 900);
        film.GetObject().SetActive(false);
        game.Step(90);
        EXPECT_EQ(told, "ending end ");
    }

    TEST(Cinematics, TheMenuTellsHowItBegan)
    {
        Journey game("StartScene");
        game.WaitFor("Play", 900);
        game.Step(60);
        game.Press("How it began");
        game.WaitUntilGone("Play");
        // At 60 steps a second, 240 steps are four seconds, which is where the numbers in the
        // picture names come from.
        game.Step(240);
        game.TakePicture("MenuStory4");
        game.Step(240);
        game.TakePicture("MenuStory8");
        game.Step(240);
        game.TakePicture("MenuStory12");
        game.Press("Skip");
        game.WaitFor("Play");
        EXPECT_FALSE(Audio::GetBus("bus:/Themes").isPaused);
        game.Press("Play");
    }
}
