#pragma once

#include "engine/ui/Pointers.h"

// Taps its element, or holds it as long as the key is held, as a finger on its middle would: whatever the element makes
// of fingers, the keys of a button (content/axes.json) do, too, and only where a finger could reach it.
class KeyPress : public Component
{
public:
    void SetButton(std::string button) { _button = std::move(button); } // empty: none
    void OnEnable() override;
    void OnDisable() override;

private:
    void FollowKeys();
    void Tell(PointerInput::Kind kind);

    std::string _button;
    bool _isHold = false;
    int _finger = 0; // below 0 while it is pressed
    Vector2 _place;
    BOOST_DESCRIBE_CLASS(KeyPress, (), (), (), (_button, _isHold))
};

// Shows in the text beside it which key and mouse button press a button; without any it hides.
class KeyCap : public Component
{
public:
    void SetButton(const std::string& button);
    void OnWake() override { SetButton(_button); }

private:
    std::string _button;
    BOOST_DESCRIBE_CLASS(KeyCap, (), (), (), (_button))
};
