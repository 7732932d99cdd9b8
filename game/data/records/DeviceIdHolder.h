#pragma once

#include "engine/base/Object.h"

#include <optional>
#include <string>

enum class RoleType
{
    Player = 0,
    Blogger = 1
};

// Whether this device is on the list of blogger devices that remote configuration names.
class DeviceIdHolder : public Object
{
public:
    void SetDeviceIds(std::optional<std::vector<std::string>> ids);
    RoleType GetRoleById(const std::string& deviceId) const;
    std::optional<std::vector<std::string>> GetCache() const;

    bool IsFirstEntrance = false;

private:
    std::optional<std::vector<std::string>> _deviceIds;
};
