/*
 * Checks on a whole running game that a change of scene ends a pause whose owner went with the old
 * scene, and that a language brings its fallback font.
 */
#include "engine/texts/Localisation.h"
#include "engine/ui/Fonts.h"
#include "game/core/pause/TimeManager.h"
#include "tests/journeys/Journey.h"

namespace
{
    TEST(ProjectServices, NoSceneLeavesTheGamePaused)
    {
        Journey journey("TestScene");
        auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        time.PauseGame(&journey.GetScene().Add("window"));
        ASSERT_TRUE(time.IsPause());
        const auto load = journey.game.GetScenes().Load("TestScene");
        journey.Until("the scene has changed", [&] { return load->isActivated; });
        EXPECT_FALSE(time.IsPause()) << "whoever held the lock is gone";
    }

    TEST(ProjectServices, LanguagesBringTheirFonts)
    {
        Journey journey("TestScene");
        const std::string before = Localisation::GetLanguage();
        Localisation::SetLanguage("Japanese");
        EXPECT_THAT(Fonts::GetFallbacks(), testing::Contains("Fonts/ja_main"));
        // The language is set by a static call and not through the journey, so it is put back for
        // later tests.
        Localisation::SetLanguage(before);
    }
}
