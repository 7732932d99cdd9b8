#include "game/data/storage/DataProtectionProvider.h"

#include "engine/platform/Cryptography.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "game/core/constants/BuildSettings.h"

#include <stdexcept>

namespace
{
    constexpr int iterations = 1000;
    constexpr std::size_t keyLength = 32;

    bool HasSaves(const Files::Path& folder)
    {
        std::error_code error;
        for (std::filesystem::recursive_directory_iterator file(folder, error), end; !error && file != end;
             file.increment(error))
            if (file->path().extension() == ".data")
                return true;
        return false;
    }
}

DataProtectionProvider::DataProtectionProvider()
    : Salt(BuildSettings::Get().saveSalt)
    , _deviceUidKey(GenerateKey(GetSecret()))
{
    for (const std::string& secret : Device::GetOtherSecrets())
        _otherKeys.push_back(GenerateKey(secret));
}

// With a new key all saves there are would be set aside as damaged.
std::string DataProtectionProvider::GetSecret()
{
    const Files::Path folder = Files::GetPersistentFolder();
    if (!Device::HasSecret() && HasSaves(folder / "AppData"))
        throw std::runtime_error("The saves can't be read, since their key is missing. Put the file installation.key "
                                 "back into the folder "
            + folder.string() + ", or move its folder AppData elsewhere to begin anew.");
    return Device::GetSecret();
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
