#pragma once

#include "game/data/storage/DataProtectionProvider.h"

// Between the text of a record and the bytes of its file.
struct IDataParser
{
    virtual ~IDataParser() = default;
    virtual std::string Serialize(const std::string& plainText) = 0;
    virtual std::string Deserialize(const std::string& path, const std::string& cipherTextBytes) = 0; // or throws
};

// The format of every save file: 15 bytes of magic word, one byte naming the pass phrase, AES-256 in CBC mode.
class CipherDataParser : public Implements<IDataParser>
{
public:
    explicit CipherDataParser(IDataProtectionProvider& dataProtectionProvider)
        : _dataProtectionProvider(dataProtectionProvider)
    {
    }
    std::string Serialize(const std::string& plainText) override;
    std::string Deserialize(const std::string& path, const std::string& cipherTextBytes) override;

    static bool IsWhole(const std::string& cipherTextBytes); // as far as one can tell without the key

private:
    IDataProtectionProvider& _dataProtectionProvider;
};
