#include "game/data/storage/DataProtectionProvider.h"

#include "engine/platform/Cryptography.h"
#include "engine/platform/Device.h"
#include "game/core/constants/BuildSettings.h"

#include <stdexcept>

namespace
{
    constexpr int iterations = 1000;
    constexpr std::size_t keyLength = 32;
}

DataProtectionProvider::DataProtectionProvider()
    : Salt(BuildSettings::Get().saveSalt)
    , _deviceUidKey(GenerateKey(Device::GetSecret()))
{
}

std::string DataProtectionProvider::GenerateKey(const std::string& passPhrase) const
{
    return Cryptography::DeriveKey(passPhrase, Salt, iterations, keyLength);
}

const std::string& DataProtectionProvider::GetKey(PassPhraseType type)
{
    if (type == PassPhraseType::UserId)
        throw std::runtime_error("no user identifier is set");
    return _deviceUidKey;
}
