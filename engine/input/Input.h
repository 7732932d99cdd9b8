#pragma once

#include "engine/base/Math.h"

#include <functional>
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
    void MouseButton(bool isDown, Vector2 position); // finger 0; while the cursor is locked, a key
    // "W", "Escape", "Space", "Mouse Right": by its place, and as an English keyboard names it. A repetition while it
    // is held is for typing only.
    void Key(const std::string& key, bool isDown, bool isRepeated = false);
    void Wheel(float steps); // away from the player: up
    void Text(const std::string& text);
    void CursorMove(Vector2 way); // of the locked cursor
    void ReleaseAll(); // fingers and keys: the window has lost the focus, or an advert on it has ended
    void SetDeaf(bool isDeaf); // while the game is suspended nothing is meant for it

    // ---- keys: what the user interface left
    bool IsKeyHeld(const std::string& key);
    bool IsKeyPressed(const std::string& key); // in this frame
    bool IsKeyReleased(const std::string& key);
    bool IsAnyKeyPressed(); // in this frame, but for the back key
    inline const std::string backKey = "Escape";
    inline const std::string mouseButton = "Mouse Left"; // held beside all elements, or with a locked cursor
    float GetWheel(); // steps of this frame
    const std::string& GetText(); // typed in this frame

    // ---- fingers
    int GetTouchCount();
    Vector2 GetPointerPosition(int finger = 0);

    // ---- keys by what they are for (content/axes.json). Controls on the screen follow them where a finger could reach
    // the control (Joystick, LookPad, KeyPress): the game itself doesn't ask for them.
    float GetKeyAxis(const std::string& name);
    const std::vector<std::string>& GetKeys(const std::string& button); // the usual one first; none: unknown
    // What is written on a key: "Z" on the "W" of a French keyboard.
    std::string GetKeyLabel(const std::string& key);
    void SetKeyLabels(std::function<std::string(const std::string&)> labels); // none: as on an English one
    bool AreKeysUsed(); // rather than fingers on a touch screen
    bool IsInterrupted(); // all was released in this frame, but not by the player: no click, no throw

    // ---- virtual axes and buttons. Axes are written by controls on the screen, buttons by those and by keys.
    float GetAxis(const std::string& name);
    void SetAxis(const std::string& name, float value); // holds until it is set again
    void AddAxis(const std::string& name, float amount); // in this frame only: looking round
    bool IsButtonHeld(const std::string& name);
    bool IsButtonPressed(const std::string& name);
    bool IsButtonReleased(const std::string& name);
    void SetButton(const std::string& name, bool isHeld);

    // Hidden and endless: looking round.
    bool IsCursorLocked();
    void SetCursorLocked(bool isLocked);
    Vector2 GetCursorMove(); // pixels, in this frame

    void Reset(); // as at the start: a test begins
}
