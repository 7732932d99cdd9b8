#include "game/data/records/ProtectedDataHolder.h"

#include "engine/platform/Cryptography.h"
#include "engine/platform/Preferences.h"

namespace
{
    const std::string OldPlayerPrefsApplesKey = "GoldenApples";
    constexpr std::size_t vectorLength = 16, keyLength = 16;

    std::string ToText(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }
    Bytes ToBytes(const std::string& text) { return {text.begin(), text.end()}; }

    void RequireBoth(const Bytes& input, const Bytes& key)
    {
        if (input.empty() || key.empty())
            throw std::invalid_argument("input or key is empty");
    }

    // Most significant byte first.
    Bytes FromNumber(int number)
    {
        const auto bits = std::uint32_t(number);
        return {std::uint8_t(bits >> 24), std::uint8_t(bits >> 16), std::uint8_t(bits >> 8), std::uint8_t(bits)};
    }
    int ToNumber(const Bytes& bytes)
    {
        if (bytes.size() < 4)
            throw std::runtime_error("no number");
        return int(
            std::uint32_t(bytes[0]) << 24 | std::uint32_t(bytes[1]) << 16 | std::uint32_t(bytes[2]) << 8 | bytes[3]);
    }

    // A damaged value counts as 0, and says so; the rest of the record stays usable.
    void DecryptNumber(const Bytes& value, const Bytes& key, int& number)
    {
        if (value.empty())
            return;
        Log::Guard([&] { number = ToNumber(AES::DecryptAES128(value, key)); });
    }

    Bytes MakeKey()
    {
        Bytes digits;
        while (digits.size() < keyLength)
            for (const char byte : Cryptography::RandomBytes(2 * keyLength))
                if (const auto value = std::uint8_t(byte); value < 250 && digits.size() < keyLength) // evenly spread
                    digits.push_back(std::uint8_t('0' + value % 10));
        return digits;
    }
}

Bytes AES::EncryptAES128(const Bytes& input, const Bytes& key)
{
    RequireBoth(input, key);
    const std::string vector = Cryptography::RandomBytes(vectorLength);
    return ToBytes(vector + Cryptography::Encrypt(ToText(input), ToText(key), vector));
}

Bytes AES::DecryptAES128(const Bytes& input, const Bytes& key)
{
    RequireBoth(input, key);
    const std::string text = ToText(input);
    if (text.size() < vectorLength)
        throw std::runtime_error("too short to be decrypted");
    const auto plain = Cryptography::Decrypt(text.substr(vectorLength), ToText(key), text.substr(0, vectorLength));
    if (!plain.has_value())
        throw std::runtime_error("a protected value can't be decrypted");
    return ToBytes(*plain);
}

void ProtectedDataHolder::Inject()
{
    if (!Data().key.empty())
        Decrypt();
    Data().key = MakeKey();
    Encrypt();
}

void ProtectedDataHolder::Decrypt()
{
    ProtectedData& data = Data();
    if (const int old = Preferences::GetInt(OldPlayerPrefsApplesKey); old != 0 && !_isOldBalanceTaken)
    {
        _applesCount = old;
        _isOldBalanceTaken = true;
    }
    else
        DecryptNumber(data.apples, data.key, _applesCount);
    DecryptNumber(data.boughtSlotsNumber, data.key, _boughtSlotsNumber);
}

void ProtectedDataHolder::Encrypt()
{
    ProtectedData& data = Data();
    data.apples = AES::EncryptAES128(FromNumber(std::exchange(_applesCount, 0)), data.key);
    data.boughtSlotsNumber = AES::EncryptAES128(FromNumber(std::exchange(_boughtSlotsNumber, 0)), data.key);
    // The old place is emptied only when the new one is on the disk, and known there.
    if (_isOldBalanceTaken && Preferences::GetInt(OldPlayerPrefsApplesKey) != 0 && _registryHolder.Flush())
        Preferences::SetInt(OldPlayerPrefsApplesKey, 0);
}

int ProtectedDataHolder::GetApples()
{
    Decrypt();
    const int apples = _applesCount;
    Encrypt();
    return apples;
}

void ProtectedDataHolder::AddApples(int value)
{
    Decrypt();
    const std::int64_t sum = std::int64_t(_applesCount) + value;
    _applesCount = int(std::clamp<std::int64_t>(sum, 0, std::numeric_limits<int>::max()));
    Encrypt();
}
