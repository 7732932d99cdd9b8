#pragma once

#include "engine/base/Signal.h"

// The picture's size in pixels: the window's, unless it is set to another one. The window stretches it then: a smaller
// one is drawn faster.
namespace Screen
{
    int GetWidth();
    int GetHeight();
    void SetSize(int width, int height);
    Signal<>& SizeChanged();
    // The world is drawn in fewer pixels and stretched, windows and their texts never: of its width and height, 0 to 1.
    float GetWorldScale();
    void SetWorldScale(float scale);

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
