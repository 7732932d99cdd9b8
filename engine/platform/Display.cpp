/*
 * Passes display settings on to SDL, the window or Screen, and answers with a fallback where there
 * is no window. Frame rate and sleep timeout are also remembered here for their getters.
 */
#include "engine/platform/Display.h"

#include "engine/platform/Window.h"
#include "engine/render/Screen.h"

#include <SDL.h>
#include <epoxy/gl.h>

namespace
{
    int targetFrameRate = 0, sleepTimeout = 0, heldPictures = 0;
}

std::string Display::GetGraphicsName()
{
    // OpenGL can only be asked while a context exists, hence the window is checked first.
    const GLubyte* name = Window::Current() == nullptr ? nullptr : glGetString(GL_RENDERER);
    return name == nullptr ? std::string() : reinterpret_cast<const char*>(name);
}

float Display::GetDensity()
{
    float density = 0;
    const bool isKnown = Window::Current() != nullptr && SDL_GetDisplayDPI(0, &density, nullptr, nullptr) == 0;
    return isKnown && density > 0 ? density : 96;
}

void Display::SetQualityLevel(int level)
{
    // Scales apply to each side: 0.7 × 0.7 is 0.49 of the pixels. A level of 5 is treated as 2.
    constexpr float scales[] = {0.5f, 0.7f, 1}; // a quarter, half and all of the pixels
    Screen::SetWorldScale(scales[std::clamp(level, 0, 2)]);
}

int Display::GetTargetFrameRate() { return targetFrameRate; }
void Display::SetTargetFrameRate(int framesPerSecond) { targetFrameRate = framesPerSecond; }
int Display::GetSleepTimeout() { return sleepTimeout; }

void Display::SetSleepTimeout(int seconds)
{
    sleepTimeout = seconds;
    // Before SDL's video part runs, the number is only remembered.
    if (SDL_WasInit(SDL_INIT_VIDEO) != 0)
        seconds == neverSleep ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Display::SetResolution(int width, int height, bool isFullScreen)
{
    if (Window* window = Window::Current())
        window->SetResolution(width, height, isFullScreen);
    else
        Screen::SetSize(width, height);
}

// Counted, so that overlapping holders keep the picture until the last one is gone.
Display::HeldPicture::HeldPicture() { ++heldPictures; }
Display::HeldPicture::~HeldPicture() { --heldPictures; }
bool Display::IsPictureHeld() { return heldPictures > 0; }
