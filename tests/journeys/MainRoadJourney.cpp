#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "tests/journeys/Journey.h"

namespace
{
    void EnterTestLevel(Journey& journey)
    {
        journey.WaitFor("Play", 600);
        journey.TakePicture("Menu");
        journey.Press("Play");
        journey.WaitFor("Tap to continue", 900);
        journey.TakePicture("Loading");
        journey.Press("Tap to continue");
        journey.WaitUntilGone("Tap to continue");
        EXPECT_EQ(journey.GetScene().GetName(), "TestScene");
    }

    TEST(MainRoad, FromTheStartIntoALevelAndBackAndTheSettingsStay)
    {
        Journey journey("StartScene");
        Container& services = journey.game.GetContainer();
        EnterTestLevel(journey);
        EXPECT_FALSE(services.Resolve<TimeManager>().IsPause());

        journey.Press("Settings");
        journey.WaitFor("Leave level");
        journey.TakePicture("Pause");
        EXPECT_TRUE(services.Resolve<TimeManager>().IsPause());
        const bool hadMusic = services.Resolve<SettingsHolder>().Music();
        journey.Press("Music");
        EXPECT_NE(services.Resolve<SettingsHolder>().Music(), hadMusic);
        journey.Press("Close");
        journey.WaitUntilGone("Leave level");
        EXPECT_FALSE(services.Resolve<TimeManager>().IsPause());

        journey.Press("Settings");
        journey.WaitFor("Leave level");
        journey.Press("Leave level");
        journey.WaitFor("Tap to continue", 900);
        journey.Press("Tap to continue");
        journey.WaitUntilGone("Tap to continue");
        journey.WaitFor("Play");
        EXPECT_EQ(services.Resolve<IAudioSystem>().CurrentThemeClip(), "event:/Themes/MainMenu/MenuTheme");
    }
}
