#include "engine/platform/Desktop.h"
#include "engine/platform/ScriptedRun.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "game/core/ZanthorProjectInstaller.h"

#include <cstdio>

static int Fail(const std::string& line)
{
    std::fprintf(stderr, "%s\n", line.c_str());
    return 2;
}

int main(int count, char** arguments)
{
    ApplicationOptions options;
    if (const std::string problem = options.Read({arguments + 1, arguments + count}); !problem.empty())
        return Fail(problem);
    if (options.isHelp)
        return std::fputs(ApplicationOptions::Help().c_str(), stdout), 0;
    if (options.scene.empty())
        options.scene = SceneManager::Exists("StartScene") ? "StartScene" : "TestScene";
    if (!SceneManager::Exists(options.scene))
        return Fail("There is no scene \"" + options.scene + "\".");

    Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
    if (game.IsBroken())
    {
        game.End(); // no window of ours hides the message
        if (!options.isHeadless && !options.isScripted)
            MessageBox::ShowError(game.GetProblem());
        return Fail(game.GetProblem());
    }
    if (game.GetWindow() == nullptr && !options.isHeadless)
        return Fail("There is no display to show the game on. ./play --headless runs it without one.");
    if (!options.script.empty())
        try
        {
            ScriptedRun run(game);
            PlayScript(run, options.script);
            game.Quit();
        }
        catch (const ScriptFailure& failure)
        {
            return Fail(failure.what());
        }
    game.Run();
    if (!options.screenshot.empty() && !Screenshot(options.screenshot))
        return 1;
    return 0;
}
