/*
 * Listens whether the right sound is heard at the right moment. The first test follows the name of
 * the theme's clip through the level, into the greenhouse and through a chase; the second waits
 * for each film of the flight and counts its sounds.
 */
#include "engine/animation/Timeline.h"
#include "game/core/audio/ThemeManager.h"
#include "game/level/markers/Hint.h"
#include "game/levels/space/flow/Level4Loader.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Music, FollowsThroughTheSpacePortAndComesBackAfterAChase)
    {
        LevelJourney game("Level3");
        const auto untilHeard = [&](const std::string& theme)
        {
            game.Until(
                theme + " is heard", [&] { return game.Get<IAudioSystem>().CurrentThemeClip() == theme; }, 60);
        };
        untilHeard("event:/Themes/Level3/LevelThreeTheme");
        game.Step(60); // by then he has been put to his start
        // Counted before he is moved, so that signs the level already shows are not taken for the
        // new one.
        const std::size_t signs = game.GetScene().FindAll<Hint>().size();
        game.Get<PlayerControllerNew>().SetPositionAndRotation({-12, 0, 18}, {});
        untilHeard("event:/Level3/ThemeGreenHouse");
        game.Until(
            "a sign floats above the vine", [&] { return game.GetScene().FindAll<Hint>().size() > signs; }, 60);
        game.Get<ThemeManager>().PlayChaseTheme();
        untilHeard("event:/Themes/PursuitTheme");
        // The greenhouse theme has to come back, not the one the level began with.
        game.Get<ThemeManager>().StopChaseTheme();
        untilHeard("event:/Level3/ThemeGreenHouse");
    }

    TEST(Music, BothFilmsOfTheFlightAreHeard)
    {
        Journey game("Level4");
        auto& films = game.GetScene().GetContainer().Resolve<Level4CinematicsController>();
        const auto untilHeard = [&](const std::string& film)
        {
            auto& timeline = *game.Find(film).Find<Timeline>();
            // Waits until the film is well under way, so that its sounds have had time to start.
            game.Until(
                film + " plays", [&] { return timeline.GetTime() > 4; }, 900);
            int sounds = 0;
            // Only what plays on the cinematic bus counts; music or noises on another one can't
            // pass for the film's sound.
            for (const AudioInstancePointer& each : Audio::GetPlaying())
                sounds += each->event->bus == "bus:/Cinematic" && each->state == AudioState::Playing;
            EXPECT_GT(sounds, 0) << film;
        };
        untilHeard("departure");
        game.Press("Skip");
        game.WaitFor("Fly", 600);
        game.Press("Fly");
        // Asked for directly, so the flight itself need not be flown.
        films.PlayEndCinematic();
        untilHeard("landing");
    }
}
