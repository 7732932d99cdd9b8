#pragma once

#include "engine/base/Implements.h"

#include <string>
#include <vector>

// Which pass phrase a file was encrypted with; the byte after the magic word.
enum class PassPhraseType : std::uint8_t
{
    DeviceId = 0,
    UserId = 1
};

// Keys and salt of the save files.
struct IDataProtectionProvider
{
    virtual ~IDataProtectionProvider() = default;
    virtual const std::string& GetSalt() const = 0;
    virtual PassPhraseType GetPassPhraseType() const = 0;
    virtual const std::string& GetKey(PassPhraseType type) = 0; // throws when there is no such pass phrase
    virtual const std::vector<std::string>& GetOtherKeys() const = 0; // some files may need one of them instead
};

class DataProtectionProvider : public Implements<IDataProtectionProvider>
{
public:
    DataProtectionProvider();
    const std::string& GetSalt() const override { return Salt; }
    PassPhraseType GetPassPhraseType() const override { return PassPhraseType::DeviceId; }
    const std::string& GetKey(PassPhraseType type) override;
    const std::vector<std::string>& GetOtherKeys() const override { return _otherKeys; }

private:
    static std::string GetSecret();
    std::string GenerateKey(const std::string& passPhrase) const;
    bool CanRead(const std::string& save);

    // Salt and initialisation vector of every file, from content/build.json: with another value no save can be read.
    std::string Salt;
    std::string _deviceUidKey;
    std::vector<std::string> _otherKeys;
};
