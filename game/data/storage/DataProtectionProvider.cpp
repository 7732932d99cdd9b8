/*
 * Derives the keys of the save files from the secrets of the device and tries them on the saves in
 * the folder as soon as it is constructed. The constructor throws when there are saves but no
 * secret, or when more saves are closed or locked than readable, so the program doesn't go on with
 * keys that don't fit.
 */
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
    // Both numbers belong to the file format: with another count or length the same secret gives
    // another key, and existing saves no longer open.
    constexpr int iterations = 1000;
    constexpr std::size_t keyLength = 32;

    // All saves would be set aside.
    [[noreturn]] void Refuse(const std::string& reason, const std::string& remedy)
    {
        throw std::runtime_error("The saves can't be read, since " + reason + ". " + remedy + " the folder "
            + Files::GetPersistentFolder().string() + ", or move its folder AppData elsewhere to begin anew.");
    }

    [[noreturn]] void RefuseClosed()
    {
        Refuse("they may not be opened", "Allow yourself to read and write all files in");
    }

    // An absent folder gives an empty list. Files that were set aside don't count, since a name
    // like X.data.broken has another extension.
    std::vector<Files::Path> FindSaves()
    {
        const Files::Path folder = Files::GetPersistentFolder() / "AppData";
        std::error_code error;
        // Opened once without the skip option, which would make a closed AppData look like an
        // empty one. Closed folders further down are passed over.
        if (std::filesystem::directory_iterator(folder, error); error == std::errc::permission_denied)
            RefuseClosed();
        std::vector<Files::Path> found;
        constexpr auto options = std::filesystem::directory_options::skip_permission_denied;
        for (std::filesystem::recursive_directory_iterator file(folder, options, error), end; !error && file != end;
             file.increment(error))
            if (file->path().extension() == ".data")
                found.push_back(file->path());
        return found;
    }

    constexpr const char* putKey = "Put the file installation.key that belongs to them into";
}

// Members are initialised in the order of their declaration, so Salt has to stay declared before
// _deviceUidKey, whose derivation reads it.
DataProtectionProvider::DataProtectionProvider()
    : Salt(BuildSettings::Get().saveSalt)
    , _deviceUidKey(GenerateKey(GetSecret()))
{
    // Has to be done before the saves are counted, because CanRead tries these keys too.
    for (const std::string& secret : Device::GetOtherSecrets())
        _otherKeys.push_back(GenerateKey(secret));
    int readable = 0, closed = 0, locked = 0;
    for (const Files::Path& save : FindSaves())
    {
        const Files::Content content = Files::Read(save);
        if (CanRead(content.text))
            ++readable;
        else if (content.outcome == Files::Outcome::Failed)
            ++closed;
        else if (CipherDataParser::IsWhole(content.text))
            ++locked;
    }
    // A few that can't be read are damaged. When most can't, they are somebody's progress that was copied here, and may
    // lie beside what this installation has saved itself.
    if (closed > readable)
        RefuseClosed();
    // A tie goes on: 2 readable and 2 locked saves are accepted, 2 readable and 3 locked are
    // refused. Damaged files that aren't whole count on neither side.
    if (locked > readable)
        Refuse("their key is another one", putKey);
}

std::string DataProtectionProvider::GetSecret()
{
    // A missing secret is accepted only while there are no saves, as on a first start.
    if (!Device::HasSecret() && !FindSaves().empty())
        Refuse("their key is missing", putKey);
    return Device::GetSecret();
}

bool DataProtectionProvider::CanRead(const std::string& save)
{
    try
    {
        // Asks for a brace and a quote, where Deserialize is content with the brace: a wrong key
        // is less likely to produce both by chance. An empty object doesn't count as readable.
        return CipherDataParser(*this).Deserialize("", save).starts_with("{\"");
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
    // Only UserId is refused; every other value of the byte yields the device key.
    if (type == PassPhraseType::UserId)
        throw std::runtime_error("no user identifier is set");
    return _deviceUidKey;
}
