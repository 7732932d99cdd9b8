#pragma once

#include <optional>
#include <string>

// Ciphers and digests; texts hold bytes.
namespace Cryptography
{
    std::string RandomBytes(std::size_t count); // from the system's source, fit for secrets
    std::string ToHex(const std::string& bytes); // lower case
    std::string ToBase64(const std::string& bytes);

    // PBKDF2 with HMAC-SHA1.
    std::string DeriveKey(const std::string& passPhrase, const std::string& salt, int iterations, std::size_t length);

    // AES in CBC mode with PKCS #7 padding; the key's length (16 or 32 bytes) chooses the cipher.
    std::string Encrypt(const std::string& plain, const std::string& key, const std::string& vector);
    std::optional<std::string> Decrypt(const std::string& cipher, const std::string& key, const std::string& vector);

    std::string Md5(const std::string& text); // for names, not for safety
    std::string Sha256(const std::string& text);
}
