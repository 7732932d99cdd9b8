#pragma once

#include "engine/base/Math.h"

#include <string>

// What fingers, mouse and keyboard do, from the window or from a script.
namespace Input
{
    // Pixels, the origin at the lower left. Finger 0 is the mouse.
    void PointerDown(int finger, Vector2 position);
    void PointerMove(int finger, Vector2 position);
    void PointerUp(int finger, Vector2 position);
    void Key(const std::string& key, bool isDown);
    void Wheel(float steps);
    void Text(const std::string& text);
}
