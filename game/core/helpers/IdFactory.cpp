#include "game/core/helpers/IdFactory.h"

#include "engine/platform/Cryptography.h"

// Marked as random at `version`, where such ids carry it.
static std::string RandomId(std::size_t version)
{
    std::string id = Cryptography::RandomBytes(16);
    id[version] = char((id[version] & 0x0f) | 0x40);
    id[8] = char((id[8] & 0x3f) | 0x80);
    return id;
}

std::string IdFactory::NewId() const { return Cryptography::ToBase64(RandomId(7)); }

std::string IdFactory::NewGuid() const
{
    std::string text;
    for (const unsigned char byte : RandomId(6))
    {
        if (text.size() == 8 || text.size() == 13 || text.size() == 18 || text.size() == 23)
            text += '-';
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}
