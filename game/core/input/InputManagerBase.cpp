/*
 * Asks the engine each frame about inputs that have subscribers, buttons before keys, then raises
 * the signals of those that answer yes. Axes follow, with their value.
 */
#include "game/core/input/InputManagerBase.h"

#include "engine/input/Input.h"

void InputManagerBase::Tick()
{
    using Question = bool (*)(const std::string&);
    // Both tables are indexed by Moment, so their order must match that enum.
    static constexpr Question buttons[] = {Input::IsButtonHeld, Input::IsButtonPressed, Input::IsButtonReleased};
    static constexpr Question keys[] = {Input::IsKeyHeld, Input::IsKeyPressed, Input::IsKeyReleased};
    for (const bool isKey : {false, true})
        for (const Moment moment : {Held, Pressed, Released})
            for (const auto& [input, event] : _events[moment])
                if (input.isKey == isKey && event.Size() > 0 && (isKey ? keys : buttons)[moment](input.name))
                    event.Raise();

    // Indexed by InputManagerAxis: HorizontalLook, 2, reads "Horizontal_M".
    static const std::string axisNames[] = {"Horizontal", "Vertical", "Horizontal_M", "Vertical_M"};
    for (int i = 0; i < 4; ++i)
        if (_axisEvents[i].Size() > 0)
            if (const float value = Input::GetAxis(axisNames[i]); value != 0)
                _axisEvents[i].Raise(value);
}
