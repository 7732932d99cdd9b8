#pragma once

#include "engine/platform/Files.h"
#include "game/core/constants/OnlineServices.h"

namespace UrlHelper
{
    inline const std::string& GetRateUsUrl() { return OnlineServices::Get().storePage; }
}

namespace IoHelper
{
    // With everything in it, write-protected files too. Symbolic links are removed, never followed.
    inline bool DeleteDirectory(const Files::Path& path) { return Files::DeleteDirectory(path); }
}
