#include "game/data/records/DeviceIdHolder.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"

#include <algorithm>

namespace
{
    const std::string KeyCache = "idsBloggers";

    bool Contains(const std::optional<std::vector<std::string>>& ids, const std::string& id)
    {
        return ids.has_value() && std::find(ids->begin(), ids->end(), id) != ids->end();
    }
}

void DeviceIdHolder::SetDeviceIds(std::optional<std::vector<std::string>> ids)
{
    _deviceIds = std::move(ids);
    const std::string device = Device::GetId();
    IsFirstEntrance = GetRoleById(device) == RoleType::Blogger && !Contains(GetCache(), device);
    if (!_deviceIds.has_value())
        return;
    std::string joined;
    for (std::size_t i = 0; i < _deviceIds->size(); ++i)
        joined += (i == 0 ? "" : ",") + (*_deviceIds)[i];
    Preferences::SetText(KeyCache, joined);
}

RoleType DeviceIdHolder::GetRoleById(const std::string& deviceId) const
{
    return Contains(_deviceIds, deviceId) ? RoleType::Blogger : RoleType::Player;
}

std::optional<std::vector<std::string>> DeviceIdHolder::GetCache() const
{
    const std::string text = Preferences::GetText(KeyCache);
    if (text.empty())
        return {};
    std::vector<std::string> ids(1);
    for (const char letter : text)
        if (letter == ',')
            ids.emplace_back();
        else
            ids.back() += letter;
    return ids;
}
