/*
 * Gives either the device's own clock or the game's time shifted by the saved offset.
 */
#include "game/devtools/cheats/CheatData.h"

std::int64_t TimeHelperWrapper::NowMilliseconds()
{
    const CheatData& data = _saveDataHolder.Data();
    if (data.useLocalTime)
        return DeviceDateTime().time_since_epoch().count();
    return TimeHelper::NowMilliseconds() + data.offset;
}
