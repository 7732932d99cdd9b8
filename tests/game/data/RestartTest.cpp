/*
 * Starts the whole application without a window, changes a setting and the apples, and reads both
 * back in new applications, first from the folder the game closed on and then from a copy taken
 * while it was still running.
 */
#include "engine/platform/Application.h"
#include "game/ZanthorProjectInstaller.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "tests/game/data/SaveFolder.h"

#include <gtest/gtest.h>

namespace
{
    ApplicationOptions Headless()
    {
        ApplicationOptions options;
        options.isHeadless = true;
        return options;
    }
    void Install(Container& project) { project.Install<ZanthorProjectInstaller>(); }

    void ExpectWhatWasSaved()
    {
        Application game(Headless(), Install);
        ASSERT_FALSE(game.IsBroken());
        EXPECT_TRUE(game.GetContainer().Resolve<SettingsHolder>().LeftHanded());
        EXPECT_EQ(game.GetContainer().Resolve<IApplesHolder>().GetGoldenApplesCount(), 70);
    }

    // The whole game: what a player has set and earned is there at the next start, after quitting as after being put
    // aside and killed.
    TEST(Restart, SettingsAndApplesAreStillThere)
    {
        const SaveFolder folder, killed;
        // Needed because constructing killed, the second folder, made that one current.
        SaveFolder::Use(folder.path);
        {
            Application game(Headless(), Install);
            ASSERT_FALSE(game.IsBroken());
            game.Step();
            game.GetContainer().Resolve<SettingsHolder>().SetLeftHanded(true);
            game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(70, nullptr);
            // The copy is taken after the pause but before the game's destructor, so it holds just
            // what pausing had written, as if the process had died then.
            game.SetPaused(true);
            std::filesystem::copy(folder.path, killed.path, std::filesystem::copy_options::recursive);
        }
        ExpectWhatWasSaved();
        SaveFolder::Use(killed.path);
        ExpectWhatWasSaved();
    }
}
