/*
 * Draws 16 random bytes, stamps fixed marker bits into them and writes them as text, Base64 or
 * hexadecimal.
 */
#include "game/core/helpers/IdFactory.h"

#include "engine/platform/Cryptography.h"

// Marked as random at `version`, where such ids carry it.
static std::string RandomId(std::size_t version)
{
    std::string id = Cryptography::RandomBytes(16);
    // The upper four bits become 4 and the lower four stay random: 0xab turns into 0x4b.
    id[version] = char((id[version] & 0x0f) | 0x40);
    id[8] = char((id[8] & 0x3f) | 0x80);
    return id;
}

std::string IdFactory::NewId() const { return Cryptography::ToBase64(RandomId(7)); }

std::string IdFactory::NewGuid() const
{
    std::string text = Cryptography::ToHex(RandomId(6));
    // Positions must ascend, as each counts the hyphens inserted before it: 13 is 12 digits plus
    // one.
    for (const std::size_t hyphen : {8u, 13u, 18u, 23u})
        text.insert(hyphen, 1, '-');
    return text;
}
