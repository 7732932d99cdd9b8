#include "game/core/helpers/IdFactory.h"

#include "engine/platform/Cryptography.h"

std::string IdFactory::NewId() const
{
    std::string id = Cryptography::RandomBytes(16);
    id[7] = char((id[7] & 0x0f) | 0x40); // marked as random, where such ids carry it
    id[8] = char((id[8] & 0x3f) | 0x80);
    return Cryptography::ToBase64(id);
}
