/*
 * Compares one pixel of the game's window with the same pixel of the picture drawn off screen.
 * HiddenScreen starts an Xvfb server and points DISPLAY at it, and only then can the Application
 * make its window. CompareWall returns the largest difference of the colours, which the test
 * passes on as the exit code of a child process.
 */
#include "engine/platform/Application.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "game/ZanthorProjectInstaller.h"

#include <csignal>
#include <epoxy/gl.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/prctl.h>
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
                // The server gets SIGTERM when its parent dies, so a crashed test leaves none
                // running.
                prctl(PR_SET_PDEATHSIG, SIGTERM);
                const std::string number = std::to_string(ends[1]);
                execlp("Xvfb", "Xvfb", "-displayfd", number.c_str(), "-screen", "0", "1280x720x24", nullptr);
                _exit(1);
            }
            // With the parent's writing end closed, the read below ends even if the server exits
            // without sending its number; otherwise it would wait for ever.
            close(ends[1]);
            std::string name = ":";
            for (char letter = 0; read(ends[0], &letter, 1) == 1 && letter != '\n';)
                name += letter;
            close(ends[0]);
            setenv("DISPLAY", name.c_str(), 1);
        }
        ~HiddenScreen()
        {
            unsetenv("DISPLAY");
            kill(_server, SIGTERM);
            waitpid(_server, nullptr, 0);
        }

    private:
        pid_t _server = -1;
    };

    // How far the wall's brightest difference is from the picture that is drawn without a window; negative: no window.
    int CompareWall()
    {
        const HiddenScreen screen;
        ApplicationOptions options;
        options.isScripted = true;
        options.scene = "TestScene";
        options.data = std::filesystem::temp_directory_path() / ("windowed" + std::to_string(getpid()));
        int difference = -1;
        {
            // The inner block ends the game before its data folder is removed.
            Application game(options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
            if (game.GetWindow() == nullptr)
                return difference;
            for (int i = 0; i < 60; ++i)
                game.Step();
            const auto picture = Graphics::Get()->TakePicture();
            const int x = 400, y = 300;
            // OpenGL counts rows from the bottom and the picture from the top: in a picture 720
            // high, y 300 is row 720 - 1 - 300 = 419. Each pixel takes 4 bytes.
            const std::uint8_t* wanted = picture->pixels.data() + ((picture->height - 1 - y) * picture->width + x) * 4;
            std::uint8_t shown[4];
            Graphics::Get()->DrawToWindow(Screen::GetWidth(), Screen::GetHeight());
            glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, shown);
            for (int i = 0; i < 3; ++i)
                difference = std::max(difference, std::abs(shown[i] - wanted[i]));
        }
        std::filesystem::remove_all(options.data);
        return difference;
    }

    // In a process of its own: X11 refuses a window's context after the off-screen one of other tests.
    TEST(WindowedDeathTest, AWallLooksAsItDoesWithoutAWindow)
    {
        GTEST_FLAG_SET(death_test_style, "threadsafe");
        const auto isAlike = [](int status) { return WIFEXITED(status) && WEXITSTATUS(status) <= 3; };
        // An exit code has 8 bits: a difference of 0 to 3 passes, while -1 for no window becomes
        // 255 and fails.
        EXPECT_EXIT(_exit(CompareWall() & 255), isAlike, "");
    }
}
