/*
 * Keeps a random id in the preferences and a random secret in two files, with a third file for
 * secrets that differed. GetSecret fills `secret` once, from the first whole copy or with a new
 * one, and KeepSecret then brings both files up to it. The two call each other, which ends because
 * `secret` is set before KeepSecret runs. `isSecretKept` spares further writing until Forget
 * clears the state.
 */
#include "engine/platform/Device.h"

#include "engine/base/Log.h"
#include "engine/platform/Cryptography.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"

#include <sstream>
#include <stdexcept>
#include <sys/sysinfo.h>

namespace
{
    // Counted in hex letters: 16 random bytes make 32. A whole file is 32 letters, a dash, 8 check
    // letters and a line break, 42 bytes.
    constexpr std::size_t secretLength = 32, checkLength = 8;
    std::string secret;
    bool isSecretKept = false, isRefusalTold = false;

    Files::Path SecretPath(int copy)
    {
        return Files::GetPersistentFolder() / (copy == 0 ? "installation.key" : "installation.key.copy");
    }

    // A line that was cut or changed is told by its check letters.
    std::string WithCheck(const std::string& text)
    {
        return text + "-" + Cryptography::ToHex(Cryptography::Sha256(text)).substr(0, checkLength) + "\n";
    }

    Files::Path OthersPath() { return Files::GetPersistentFolder() / "installation.key.others"; }

    struct SecretCopy
    {
        Files::Outcome outcome;
        std::string secret; // empty when it isn't whole
    };
    SecretCopy ReadSecret(int copy)
    {
        const Files::Content content = Files::Read(SecretPath(copy), 4096);
        const std::string found = content.text.substr(0, secretLength);
        // The whole file has to equal the line rebuilt from its first 32 letters, so a cut,
        // changed or longer one gives an empty secret, while `outcome` still says that it could be
        // read.
        return {content.outcome, content.text == WithCheck(found) ? found : std::string()};
    }

    bool KeepOther(const std::string& other)
    {
        const std::string line = WithCheck(other);
        const Files::Content present = Files::Read(OthersPath(), 4096);
        // A list that can't be read is not overwritten, as that would lose the secrets in it. A
        // line already present counts as kept and isn't added twice.
        return present.outcome != Files::Outcome::Failed
            && (present.text.find(line) != present.text.npos
                || Files::Write(OthersPath(), present.text + line, Files::Safety::Flush));
    }
}

std::string Device::GetId()
{
    std::string id = Preferences::GetText("DeviceId");
    if (id.empty())
        Preferences::SetText("DeviceId", id = Cryptography::ToHex(Cryptography::RandomBytes(16)));
    return id;
}

std::string Device::GetSecret()
{
    if (!secret.empty())
        return secret;
    const SecretCopy copies[] = {ReadSecret(0), ReadSecret(1)};
    secret = !copies[0].secret.empty() ? copies[0].secret : copies[1].secret;
    if (secret.empty())
    {
        // Reached only when neither copy is whole. One that exists but can't be read may still
        // hold the right secret, so no new one is made; a missing one is no obstacle.
        for (int i = 0; i < 2; ++i)
            if (copies[i].outcome == Files::Outcome::Failed)
                throw std::runtime_error(
                    "The key of the saves can't be read. Make this file readable, then start again: "
                    + SecretPath(i).string());
        // Damaged copies are moved aside before new ones take their names, so what is left of them
        // isn't overwritten.
        for (int i = 0; i < 2; ++i)
            if (copies[i].outcome == Files::Outcome::Done)
                Files::Rename(SecretPath(i), SecretPath(i).string() + ".broken");
        secret = Cryptography::ToHex(Cryptography::RandomBytes(secretLength / 2));
    }
    const std::string& second = copies[1].secret;
    // When the second copy holds another whole secret that couldn't be added to the list, it is
    // the only place of that secret. `isSecretKept` then becomes true, which stops KeepSecret from
    // overwriting it.
    const bool mustStay = !second.empty() && second != secret && !KeepOther(second);
    isSecretKept = copies[0].secret == secret && (second == secret || mustStay);
    KeepSecret();
    return secret;
}

bool Device::HasSecret()
{
    if (!secret.empty())
        return true;
    // A copy that can't be read counts as a secret, matching GetSecret, which throws then instead
    // of making one.
    for (int i = 0; i < 2; ++i)
        if (const SecretCopy copy = ReadSecret(i); copy.outcome == Files::Outcome::Failed || !copy.secret.empty())
            return true;
    return false;
}

std::vector<std::string> Device::GetOtherSecrets()
{
    std::vector<std::string> others;
    // Read before GetSecret is called, because that may replace this copy.
    const std::string second = ReadSecret(1).secret;
    if (!second.empty() && second != GetSecret())
        others.push_back(second);
    std::istringstream lines(Files::Read(OthersPath(), 4096).text);
    for (std::string line; std::getline(lines, line);)
        if (const std::string other = line.substr(0, secretLength); line + "\n" == WithCheck(other))
            others.push_back(other);
    return others;
}

bool Device::KeepSecret()
{
    if (isSecretKept)
        return true;
    // Returns at once when GetSecret is the caller; otherwise it loads or makes the secret first.
    GetSecret();
    int kept = 0;
    // A copy that already holds the secret isn't written again, and one good copy is enough for
    // success.
    for (int i = 0; i < 2; ++i)
        if (ReadSecret(i).secret == secret || Files::Write(SecretPath(i), WithCheck(secret), Files::Safety::Flush))
            ++kept;
    if (kept == 0 && !std::exchange(isRefusalTold, true))
        Log::Error("the key of the saves can't be stored: nothing is saved until it is");
    isSecretKept = kept > 0; // the other copy gets its next chance at the next start
    return isSecretKept;
}

void Device::Forget()
{
    secret.clear();
    isSecretKept = isRefusalTold = false;
    Preferences::Reload();
}

int Device::GetMemoryMegabytes()
{
    struct sysinfo information = {};
    // `totalram` counts units of `mem_unit` bytes; shifting by 20 gives megabytes, so 8589934592
    // bytes become 8192. 0 means unknown.
    return ::sysinfo(&information) != 0 ? 0 : int((information.totalram * information.mem_unit) >> 20);
}

int Device::GetFreeSpaceMegabytes() { return int(Files::GetFreeSpace(Files::GetPersistentFolder()) >> 20); }
