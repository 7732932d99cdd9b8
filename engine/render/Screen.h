#pragma once

#include "engine/base/Signal.h"

// The picture's size in pixels: the window's, or a chosen one where there is no window.
namespace Screen
{
    int GetWidth();
    int GetHeight();
    void SetSize(int width, int height);
    Signal<>& SizeChanged();
}
