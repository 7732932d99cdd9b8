#include "game/data/storage/DataProtectionProvider.h"

#include "engine/platform/Cryptography.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "game/core/constants/BuildSettings.h"
#include "game/data/storage/CipherDataParser.h"

#include <algorithm>
#include <stdexcept>

namespace
{
    constexpr int iterations = 1000;
    constexpr std::size_t keyLength = 32;

    std::vector<Files::Path> FindSaves()
    {
        std::vector<Files::Path> found;
        std::error_code error;
        for (std::filesystem::recursive_directory_iterator file(Files::GetPersistentFolder() / "AppData", error), end;
             !error && file != end; file.increment(error))
            if (file->path().extension() == ".data")
                found.push_back(file->path());
        return found;
    }

    // With the wrong key all saves would be set aside as damaged.
    [[noreturn]] void Refuse(const std::string& reason)
    {
        throw std::runtime_error("The saves can't be read, since " + reason
            + ". Put the file installation.key that belongs to them into the folder "
            + Files::GetPersistentFolder().string() + ", or move its folder AppData elsewhere to begin anew.");
    }
}

DataProtectionProvider::DataProtectionProvider()
    : Salt(BuildSettings::Get().saveSalt)
    , _deviceUidKey(GenerateKey(GetSecret()))
{
    for (const std::string& secret : Device::GetOtherSecrets())
        _otherKeys.push_back(GenerateKey(secret));
    const std::vector<Files::Path> saves = FindSaves();
    if (!saves.empty() && std::none_of(saves.begin(), saves.end(), [this](const auto& save) { return CanRead(save); }))
        Refuse("their key is another one");
}

std::string DataProtectionProvider::GetSecret()
{
    if (!Device::HasSecret() && !FindSaves().empty())
        Refuse("their key is missing");
    return Device::GetSecret();
}

bool DataProtectionProvider::CanRead(const std::filesystem::path& save)
{
    try
    {
        return CipherDataParser(*this).Deserialize(save.string(), Files::Read(save).text).starts_with("{\"");
    }
    catch (const std::exception&)
    {
        return false;
    }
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
