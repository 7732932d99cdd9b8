/*
 * Wraps OpenSSL's random source, digests, key derivation and AES, with strings as plain containers
 * of bytes. Where the length isn't known beforehand, a buffer is made large enough for the longest
 * result and then cut to the length that OpenSSL reports. Failures throw, except that Decrypt
 * returns no value for a cipher text that doesn't open; a key or vector of the wrong size throws
 * there too.
 */
#include "engine/platform/Cryptography.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace
{
    unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
    const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

    struct FreeContext
    {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    using Context = std::unique_ptr<EVP_CIPHER_CTX, FreeContext>;

    const EVP_CIPHER* CipherFor(const std::string& key, const std::string& vector)
    {
        // OpenSSL gets key and vector as bare pointers and reads as many bytes as the cipher
        // needs, so a shorter string would be read past its end.
        if (vector.size() != 16 || (key.size() != 16 && key.size() != 32))
            throw std::invalid_argument("a key of 16 or 32 bytes and a vector of 16 are wanted");
        return key.size() == 16 ? EVP_aes_128_cbc() : EVP_aes_256_cbc();
    }

    std::string Digest(const std::string& text, const EVP_MD* kind)
    {
        // Room for the longest digest; `length` then cuts it to 16 bytes for MD5 or 32 for
        // SHA-256.
        std::string digest(EVP_MAX_MD_SIZE, '\0');
        unsigned length = 0;
        if (EVP_Digest(text.data(), text.size(), Bytes(digest), &length, kind, nullptr) != 1)
            throw std::runtime_error("no digest");
        digest.resize(length);
        return digest;
    }
}

std::string Cryptography::RandomBytes(std::size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), int(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

std::string Cryptography::ToHex(const std::string& bytes)
{
    std::string text;
    // Unsigned, because a negative char would index before the digits. The byte 0xAF gives 10 and
    // 15, so "af".
    for (const unsigned char byte : bytes)
        text += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return text;
}

std::string Cryptography::ToBase64(const std::string& bytes)
{
    // Four letters for each three bytes begun: 5 bytes need 8 letters and the zero, so 9. The
    // returned length leaves the zero out.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // and the zero that is written behind it
    text.resize(std::size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::string Cryptography::DeriveKey(
    const std::string& passPhrase, const std::string& salt, int iterations, std::size_t length)
{
    std::string key(length, '\0');
    if (PKCS5_PBKDF2_HMAC(passPhrase.data(), int(passPhrase.size()), Bytes(salt), int(salt.size()), iterations,
            EVP_sha1(), int(length), Bytes(key))
        != 1)
        throw std::runtime_error("no key derived");
    return key;
}

std::string Cryptography::Encrypt(const std::string& plain, const std::string& key, const std::string& vector)
{
    // Freed on every way out, also when CipherFor throws.
    const Context context(EVP_CIPHER_CTX_new());
    // Padding adds 1 to 16 bytes, so one more block is always enough: 5 bytes become 16, and 16
    // become 32.
    std::string cipher(plain.size() + 16, '\0');
    int first = 0, last = 0;
    // Update writes the full blocks and Final puts the padded one behind them. For 20 bytes
    // `first` is 16 and `last` is 16, together 32.
    if (EVP_EncryptInit_ex(context.get(), CipherFor(key, vector), nullptr, Bytes(key), Bytes(vector)) != 1
        || EVP_EncryptUpdate(context.get(), Bytes(cipher), &first, Bytes(plain), int(plain.size())) != 1
        || EVP_EncryptFinal_ex(context.get(), Bytes(cipher) + first, &last) != 1)
        throw std::runtime_error("encryption failed");
    cipher.resize(std::size_t(first + last));
    return cipher;
}

std::optional<std::string> Cryptography::Decrypt(
    const std::string& cipher, const std::string& key, const std::string& vector)
{
    const Context context(EVP_CIPHER_CTX_new());
    std::string plain(cipher.size() + 16, '\0');
    int first = 0, last = 0;
    // Final fails when the length is no multiple of 16 or the padding doesn't fit. An empty cipher
    // text fails too, since Encrypt yields at least one block.
    if (EVP_DecryptInit_ex(context.get(), CipherFor(key, vector), nullptr, Bytes(key), Bytes(vector)) != 1
        || EVP_DecryptUpdate(context.get(), Bytes(plain), &first, Bytes(cipher), int(cipher.size())) != 1
        || EVP_DecryptFinal_ex(context.get(), Bytes(plain) + first, &last) != 1)
        return {};
    plain.resize(std::size_t(first + last));
    return plain;
}

std::string Cryptography::Md5(const std::string& text) { return Digest(text, EVP_md5()); }
std::string Cryptography::Sha256(const std::string& text) { return Digest(text, EVP_sha256()); }
