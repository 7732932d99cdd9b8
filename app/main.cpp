#include "engine/platform/Desktop.h"
#include "engine/platform/ScriptedRun.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/LevelPicture.h"
#include "engine/scene/ContentCheck.h"
#include "game/ZanthorProjectInstaller.h"

#include <cstdio>

static int Fail(const std::string& line)
{
    std::fprintf(stderr, "%s\n", line.c_str());
    return 2;
}

static int CheckContent()
{
    const std::vector<std::string> problems = ContentCheck::Run();
    for (const std::string& problem : problems)
        std::printf("%s\n", problem.c_str());
    if (problems.empty())
        return std::puts("The content is sound."), 0;
    std::printf("%zu mistake%s\n", problems.size(), problems.size() == 1 ? "" : "s");
    return 1;
}

static float CutHeight(const ApplicationOptions& options)
{
    const Camera* camera = Camera::Main();
    return options.cut.value_or(camera == nullptr ? 2 : camera->GetTransform().GetPosition().y + 0.5f);
}

static int TellProblem(Application& game)
{
    game.End(); // no window of ours hides the message
    if (!game.GetOptions().isHeadless && !game.GetOptions().isScripted)
        MessageBox::ShowError(game.GetProblem());
    return Fail(game.GetProblem());
}

int main(int count, char** arguments)
{
    ApplicationOptions options;
    if (const std::string problem = options.Read({arguments + 1, arguments + count}); !problem.empty())
        return Fail(problem);
    if (options.isHelp)
        return std::fputs(ApplicationOptions::Help().c_str(), stdout), 0;
    if (options.isCheck)
        return CheckContent();
    if (options.scene.empty())
        options.scene = SceneManager::Exists("StartScene") ? "StartScene" : "TestScene";
    if (!SceneManager::Exists(options.scene))
        return Fail("There is no scene \"" + options.scene + "\".");

    Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
    if (game.IsBroken())
        return TellProblem(game);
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
    if (game.IsBroken())
        return TellProblem(game);
    if (!options.screenshot.empty() && !Screenshot(options.screenshot))
        return 1;
    if (!options.above.empty() && !PictureFromAbove(options.above, CutHeight(options)))
        return 1;
    if (!options.views.empty() && !PicturesFromPlaces(options.views))
        return 1;
    return 0;
}
