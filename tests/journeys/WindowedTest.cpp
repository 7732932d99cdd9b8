#include "engine/platform/Application.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "game/core/ZanthorProjectInstaller.h"

#include <csignal>
#include <epoxy/gl.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
    // A screen that nobody sees, for as long as the object lives.
    class HiddenScreen
    {
    public:
        HiddenScreen()
        {
            int ends[2];
            if (pipe(ends) != 0)
                return;
            _server = fork();
            if (_server == 0)
            {
                const std::string number = std::to_string(ends[1]);
                execlp("Xvfb", "Xvfb", "-displayfd", number.c_str(), "-screen", "0", "1280x720x24", nullptr);
                _exit(1);
            }
            close(ends[1]);
            char name[16] = ":";
            isThere = read(ends[0], name + 1, sizeof name - 2) > 1; // ends with a line feed
            close(ends[0]);
            name[std::string(name).find_last_not_of('\n') + 1] = 0;
            setenv("DISPLAY", name, 1);
        }
        ~HiddenScreen()
        {
            unsetenv("DISPLAY");
            kill(_server, SIGTERM);
            waitpid(_server, nullptr, 0);
        }
        bool isThere = false;

    private:
        pid_t _server = -1;
    };

    TEST(Windowed, AWallLooksAsItDoesWithoutAWindow)
    {
        const HiddenScreen screen;
        if (!screen.isThere)
            GTEST_SKIP() << "Xvfb is missing";
        ApplicationOptions options;
        options.isScripted = true;
        options.scene = "TestScene";
        options.data = std::filesystem::temp_directory_path() / ("windowed" + std::to_string(getpid()));
        {
            Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
            ASSERT_NE(game.GetWindow(), nullptr);
            for (int i = 0; i < 60; ++i)
                game.Step();
            const auto picture = Graphics::Get()->TakePicture(); // drawn as without a window
            const int x = 400, y = 300;
            const std::uint8_t* wanted = picture->pixels.data() + ((picture->height - 1 - y) * picture->width + x) * 4;
            std::uint8_t shown[4];
            Graphics::Get()->DrawToWindow(Screen::GetWidth(), Screen::GetHeight());
            glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, shown);
            for (int i = 0; i < 3; ++i)
                EXPECT_NEAR(shown[i], wanted[i], 3);
            EXPECT_GT(shown[0], 60) << "the wall is light";
        }
        std::filesystem::remove_all(options.data);
        Log::TakeProblems(); // there may be no sound device
    }
}
