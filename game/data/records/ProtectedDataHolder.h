#pragma once

#include "game/data/DataHolder.h"

using Bytes = std::vector<std::uint8_t>;

// The golden-apple balance and the number of bought backpack slots, encrypted under a key that is new at every start.
struct ProtectedData
{
    Bytes key;
    Bytes apples;
    Bytes boughtSlotsNumber;
    bool operator==(const ProtectedData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ProtectedData, (), (key, apples, boughtSlotsNumber))

namespace AES
{
    // The initialisation vector, then the cipher text. An empty input or key is an error.
    Bytes EncryptAES128(const Bytes& input, const Bytes& key);
    Bytes DecryptAES128(const Bytes& input, const Bytes& key);
}

// The plain numbers are in memory only while an operation runs.
class ProtectedDataHolder : public Extends<DataHolder<ProtectedData>>
{
public:
    using Extends::Extends;
    void Inject();

    int GetApples();
    void AddApples(int value); // may be negative; the balance stays between 0 and the largest number

private:
    void Decrypt();
    void Encrypt();

    int _applesCount = 0;
    int _boughtSlotsNumber = 0;
    bool _isOldBalanceTaken = false; // from where earlier versions kept it
};
