/*
 * Makes the MD5 of the path type's name followed by the path, as upper-case hex pairs joined by
 * dashes. The returned reference points into the map and stays valid when more entries are added.
 */
#include "game/data/storage/FilenameHashProvider.h"

#include "engine/platform/Cryptography.h"

#include <algorithm>

const std::string& FilenameHashProvider::GetHash(const std::string& path, PathType pathType)
{
    // Indexed by the value of pathType, so the order has to follow the enum.
    static const char* const names[] = {"Persistent", "Cash", "Streaming", "Application", "Console"};
    std::string& hash = _cache[{path, pathType}];
    if (hash.empty())
    {
        const std::string digits = Cryptography::ToHex(Cryptography::Md5(names[int(pathType)] + path));
        for (std::size_t i = 0; i < digits.size(); ++i)
        {
            // A dash goes before each pair but the first: 0a1b becomes 0A-1B.
            if (i % 2 == 0 && i > 0)
                hash += '-';
            hash += char(std::toupper(digits[i]));
        }
    }
    return hash;
}
