/*
 * Wraps the text of a record into the bytes of a save file and unwraps it again. Deserialize
 * checks the magic word, tries the key that the next byte names, then the other keys, and throws
 * when none of them decrypts. IsWhole looks at the outer form alone and needs no key.
 */
#include "game/data/storage/CipherDataParser.h"

#include "engine/platform/Cryptography.h"

#include <stdexcept>

namespace
{
    const std::string MAGIC = "Zelk Group Data";
    constexpr std::size_t block = 16; // bytes that are encrypted together
}

std::string CipherDataParser::Serialize(const std::string& plainText)
{
    const PassPhraseType type = _dataProtectionProvider.GetPassPhraseType();
    return MAGIC + char(type)
        + Cryptography::Encrypt(plainText, _dataProtectionProvider.GetKey(type), _dataProtectionProvider.GetSalt());
}

std::string CipherDataParser::Deserialize(const std::string& path, const std::string& cipherTextBytes)
{
    std::string found = cipherTextBytes.substr(0, MAGIC.size());
    // Pads a file that is shorter than the magic word with zero bytes, so that it fails the
    // comparison.
    found.resize(MAGIC.size());
    if (found != MAGIC)
        throw std::runtime_error("Wrong MAGIC word. Found: \"" + found + "\" | Expected: \"" + MAGIC + "\" | " + path);
    if (cipherTextBytes.size() <= MAGIC.size() + 1)
        throw std::runtime_error("no content in " + path);
    const auto type = PassPhraseType(cipherTextBytes[MAGIC.size()]);
    const auto decrypt = [&](const std::string& key)
    { return Cryptography::Decrypt(cipherTextBytes.substr(MAGIC.size() + 1), key, _dataProtectionProvider.GetSalt()); };
    // GetKey throws when there is no such pass phrase, and then the other keys aren't tried.
    std::optional<std::string> plain = decrypt(_dataProtectionProvider.GetKey(type));
    // A wrong key now and then seems to fit, but gives no record.
    for (const std::string& key : _dataProtectionProvider.GetOtherKeys())
        if (!plain.has_value() || !plain->starts_with('{'))
            if (auto other = decrypt(key); other.has_value() && other->starts_with('{'))
                plain = std::move(other);
    if (!plain.has_value())
        throw std::runtime_error("can't decrypt " + path);
    // May still be text without an opening brace, when no other key gave anything better; the
    // caller has to check it.
    return *plain;
}

bool CipherDataParser::IsWhole(const std::string& cipherTextBytes)
{
    // The header takes 15 + 1 = 16 bytes. A file of 48 bytes leaves 32, two blocks, and is whole;
    // one of 40 leaves 24 and was cut off.
    const std::size_t start = MAGIC.size() + 1;
    return cipherTextBytes.starts_with(MAGIC) && cipherTextBytes.size() > start
        && (cipherTextBytes.size() - start) % block == 0;
}
