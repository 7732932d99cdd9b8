#pragma once

#include "engine/base/Object.h"
#include "game/data/storage/PathType.h"

#include <map>
#include <string>

// Short keys for paths, made once per path.
class FilenameHashProvider : public Object
{
public:
    const std::string& GetHash(const std::string& path, PathType pathType);

private:
    std::map<std::pair<std::string, PathType>, std::string> _cache;
};
