#pragma once

#include "engine/base/Math.h"

#include <optional>
#include <string>
#include <vector>

// What fingers, mouse and keyboard do, from the window or from a script, and the virtual axes and buttons that the game
// reads. Events wait for the next frame's input phase; the user interface takes its share first.
namespace Input
{
    // ---- from the window or a script. Pixels, the origin at the lower left; finger 0 is the mouse.
    void PointerDown(int finger, Vector2 position);
    void PointerMove(int finger, Vector2 position);
    void PointerUp(int finger, Vector2 position);
    void Key(const std::string& key, bool isDown); // "W", "Escape", "Space", "Mouse2"
    void Wheel(float steps);
    void Text(const std::string& text);

    // ---- keys
    bool IsKeyHeld(const std::string& key);
    bool IsKeyPressed(const std::string& key); // in this frame
    bool IsKeyReleased(const std::string& key);
    inline const std::string backKey = "Escape";
    float GetWheel(); // steps of this frame, not taken by the user interface
    const std::string& GetText(); // typed in this frame

    // ---- fingers
    int GetTouchCount();
    void SetTouchCount(std::optional<int> count); // for tests; empty: as it is
    Vector2 GetPointerPosition(int finger = 0);

    // ---- virtual axes and buttons, written by on-screen controls and by keys (content/axes.json)
    float GetAxis(const std::string& name); // the larger of both
    void SetAxis(const std::string& name, float value); // holds until it is set again
    void AddAxis(const std::string& name, float amount); // in this frame only: looking round
    bool IsButtonHeld(const std::string& name);
    bool IsButtonPressed(const std::string& name);
    bool IsButtonReleased(const std::string& name);
    void SetButton(const std::string& name, bool isHeld);

    bool IsCursorLocked();
    void SetCursorLocked(bool isLocked);
    void Reset(); // everything released: the window has lost the focus, or a test begins
}
