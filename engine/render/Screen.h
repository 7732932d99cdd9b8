#pragma once

#include "engine/base/Signal.h"

// The picture's size in pixels: the window's, or a chosen one where there is no window.
namespace Screen
{
    int GetWidth();
    int GetHeight();
    void SetSize(int width, int height);
    Signal<>& SizeChanged();

    enum class Orientation
    {
        Unknown,
        Portrait,
        PortraitUpsideDown,
        LandscapeLeft, // of the device: its top points to the left
        LandscapeRight
    };
    Orientation GetOrientation();
    void SetOrientation(Orientation orientation);
}
