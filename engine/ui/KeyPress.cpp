/*
 * Lets a key press an element as a finger in its middle would, and shows the keys' names. A
 * negative _finger marks a press under way, which ends with Up or Cancel.
 */
#include "engine/ui/KeyPress.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(KeyPress)
REGISTER_COMPONENT(KeyCap)

void KeyPress::OnEnable() { Pointers::Current().told.Add(this, &KeyPress::FollowKeys); }

void KeyPress::OnDisable()
{
    Pointers::Current().told.Remove(this, &KeyPress::FollowKeys);
    if (_finger < 0)
        Tell(PointerInput::Kind::Cancel);
}

void KeyPress::FollowKeys()
{
    if (_finger < 0)
    {
        // An interruption is checked first, so it cancels the press even if the key is up.
        if (Input::IsInterrupted())
            Tell(PointerInput::Kind::Cancel);
        else if (!Input::IsButtonHeld(_button))
            Tell(PointerInput::Kind::Up);
        return;
    }
    if (!Input::IsButtonPressed(_button) || Input::IsInterrupted() || !Pointers::Current().IsReachable(GetObject()))
        return;
    // Shared by all KeyPresses, so that no two presses have the same number.
    static int lastFinger = 0;
    _finger = --lastFinger; // real ones count from 0 upwards
    _place = Pointers::GetMiddle(GetObject());
    Tell(PointerInput::Kind::Down);
    if (!_isHold)
        Tell(PointerInput::Kind::Up);
}

void KeyPress::Tell(PointerInput::Kind kind)
{
    const PointerInput input{kind, _finger, _place};
    // Cleared before the call, so that being disabled during it sends no second Cancel.
    if (kind != PointerInput::Kind::Down)
        _finger = 0;
    Pointers::Current().TakePointer(input);
}

void KeyCap::SetButton(const std::string& button)
{
    _button = button;
    std::string text;
    for (const std::string& key : Input::GetKeys(button))
    {
        // Mouse 0, E and F show only the first two.
        text += (text.empty() ? "<key=" : " <key=") + key + ">";
        if (!key.starts_with("Mouse "))
            break; // the others are known to those who look for them
    }
    GetObject().SetActive(!text.empty());
    GetObject().Find<Text>()->SetText(text);
}
