#include "engine/render/Screen.h"

static int width = 1280, height = 720;
static float worldScale = 1;
static Screen::Orientation orientation = Screen::Orientation::LandscapeLeft;

int Screen::GetWidth() { return width; }
int Screen::GetHeight() { return height; }

Signal<>& Screen::SizeChanged()
{
    static Signal<> signal;
    return signal;
}

void Screen::SetSize(int newWidth, int newHeight)
{
    newWidth = std::max(newWidth, 1);
    newHeight = std::max(newHeight, 1);
    if (newWidth == width && newHeight == height)
        return;
    width = newWidth;
    height = newHeight;
    SizeChanged().Raise();
}

float Screen::GetWorldScale() { return worldScale; }
void Screen::SetWorldScale(float scale) { worldScale = std::clamp(scale, 0.1f, 1.0f); }

Screen::Orientation Screen::GetOrientation() { return orientation; }
void Screen::SetOrientation(Orientation newOrientation) { orientation = newOrientation; }
