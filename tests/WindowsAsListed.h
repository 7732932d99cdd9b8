#pragma once

#include "engine/platform/CloudPlatform.h"
#include "tests/ChangedContent.h"

// Until the test ends, configuration shows no window in place of another.
struct WindowsAsListed
{
    WindowsAsListed()
    {
        CloudPlatform::Current().remoteValues["AbConfig"] = ChangedContent(
            "resources/RemoteConfigs/AbConfig.json", R"({"tag": "skins", "original": 2900, "override": 9104})", "");
    }
    ~WindowsAsListed() { CloudPlatform::Current().remoteValues.clear(); }
};
