/*
 * Plays from the start scene through a level back to the menu, then starts the game a second time
 * on the same save folder and checks that apples and settings have survived. LoadLevel and
 * TapToContinue carry the loading in the first game; the second goes through the menu windows by
 * hand to picture them. The first Journey has a block of its own, so it is destroyed before the
 * second one reads the folder, and the SaveFolder outlives both.
 */
#include "engine/audio/Audio.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    // How the music plays: 1 while the game is paused.
    float PausedMusic(IAudioSystem& audio)
    {
        // The first instance that is playing the current theme's clip decides. The -1 below is
        // neither of the two expected values, so a theme that does not play at all fails the
        // checks for 0 as well as for 1.
        for (const AudioInstancePointer& each : Audio::GetPlaying())
            if (each->state == AudioState::Playing && Audio::GetPath(each->id) == audio.CurrentThemeClip())
                return each->parameters.at("gamePaused");
        return -1;
    }

    TEST(MainRoad, FromTheStartIntoALevelAndBackAndAllIsThereAfterARestart)
    {
        const SaveFolder saves;
        {
            Journey journey("StartScene", 1, saves.path);
            Container& services = journey.game.GetContainer();
            auto& time = services.Resolve<TimeManager>();
            auto& audio = services.Resolve<IAudioSystem>();
            auto& settings = services.Resolve<SettingsHolder>();
            auto& apples = services.Resolve<IApplesHolder>();
            LoadLevel(journey, "New game");
            journey.TakePicture("Loading");
            TapToContinue(journey);
            EXPECT_EQ(journey.GetScene().GetName(), "TestScene");
            EXPECT_FALSE(time.IsPause());
            EXPECT_EQ(audio.CurrentThemeClip(), "event:/Themes/VevoDozoVavarTheme");
            EXPECT_EQ(PausedMusic(audio), 0);

            journey.Press("Settings");
            journey.WaitFor("Leave level");
            journey.TakePicture("Pause");
            EXPECT_TRUE(time.IsPause());
            EXPECT_EQ(PausedMusic(audio), 1);
            journey.Press("Left-handed controls");
            EXPECT_TRUE(settings.LeftHanded());
            journey.Press("Close");
            journey.WaitUntilGone("Leave level");
            EXPECT_FALSE(time.IsPause());
            EXPECT_EQ(PausedMusic(audio), 0);
            EXPECT_EQ(apples.GetGoldenApplesCount(), 300) << "for the first visit";
            // The odd 7 makes the sum recognisable: 300 + 7 = 307 is the text that the second game
            // waits for in its menu.
            apples.AddGoldenApples(7, nullptr);

            journey.Press("Settings");
            journey.WaitFor("Leave level");
            journey.Press("Leave level");
            journey.WaitFor("Tap to continue", 900);
            TapToContinue(journey);
            journey.WaitFor("Play");
            EXPECT_EQ(audio.CurrentThemeClip(), "event:/Themes/MainMenu/MenuTheme");
        }
        Journey journey("StartScene", 1, saves.path);
        journey.WaitFor("307", 600); // apples, in the menu
        journey.Step(60);
        journey.WaitFor("Daily gift");
        journey.Step(60);
        journey.TakePicture("DailyGift");
        journey.Press("Day 1");
        journey.Step(90);
        journey.TakePicture("DailyGiftClaimed");
        journey.Press("Close");
        journey.WaitUntilGone("Day 1");
        // 307 + 30 for the gift of the first day.
        journey.WaitFor("337"); // apples of the first day
        journey.TakePicture("Menu");
        journey.Press("Settings");
        journey.WaitFor("Left-handed controls");
        EXPECT_TRUE(journey.game.GetContainer().Resolve<SettingsHolder>().LeftHanded());
        journey.TakePicture("MenuSettings");
        journey.Press("Close");
        journey.WaitUntilGone("Left-handed controls");
        journey.Press("Play");
        journey.WaitFor("Continue");
        journey.Step(30);
        journey.TakePicture("Difficulty");
        journey.Press("New game");
        journey.WaitFor("Start a new game?");
        journey.Step(30);
        journey.TakePicture("StartNewGame");
        // The answer "No" has to leave the saved game alone, or there would be nothing for
        // "Continue" to go on with below.
        journey.Press("No");
        journey.WaitUntilGone("Start a new game?");
        journey.Press("Continue");
        journey.Step(30);
        journey.TakePicture("Levels");
        journey.Press("Go");
        journey.WaitFor("Tap to continue", 900);
    }
}
