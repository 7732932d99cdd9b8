#include "game/data/difficulty/DifficultySettings.h"

bool DifficultySettings::operator==(const DifficultySettings& other) const
{
    bool isEqual = true;
    boost::mp11::mp_for_each<Records::Members<DifficultySettings>>(
        [&](auto member)
        {
            if constexpr (!std::is_same_v<decltype(member.pointer),
                              MinigameWiresCamerasConfig DifficultySettings::*const>)
                isEqual = isEqual && this->*member.pointer == other.*member.pointer;
        });
    return isEqual;
}
