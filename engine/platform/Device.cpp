#include "engine/platform/Device.h"

#include "engine/base/Log.h"
#include "engine/platform/Cryptography.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"

#include <sys/sysinfo.h>

namespace
{
    constexpr std::size_t secretLength = 32, checkLength = 8;
    std::string secret;

    // A line that was cut or changed is told by its check letters.
    std::string WithCheck(const std::string& text)
    {
        return text + "-" + Cryptography::ToHex(Cryptography::Sha256(text)).substr(0, checkLength) + "\n";
    }

    std::string ReadSecret(const Files::Path& path)
    {
        const std::string text = Files::Read(path, 4096).text;
        const std::string found = text.substr(0, secretLength);
        return found.size() == secretLength && text == WithCheck(found) ? found : std::string();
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
    const Files::Path paths[]
        = {Files::GetPersistentFolder() / "installation.key", Files::GetPersistentFolder() / "installation.key.copy"};
    const std::string found[] = {ReadSecret(paths[0]), ReadSecret(paths[1])};
    secret = !found[0].empty() ? found[0] : found[1];
    if (secret.empty())
        secret = Cryptography::ToHex(Cryptography::RandomBytes(secretLength / 2));
    for (int i = 0; i < 2; ++i)
        if (found[i] != secret && !Files::Write(paths[i], WithCheck(secret), Files::Safety::Flush))
            Log::Error("the key of the saves could not be stored");
    return secret;
}

void Device::Forget()
{
    secret.clear();
    Preferences::Reload();
}

int Device::GetMemoryMegabytes()
{
    struct sysinfo information = {};
    return ::sysinfo(&information) != 0 ? 0 : int((information.totalram * information.mem_unit) >> 20);
}

int Device::GetFreeSpaceMegabytes() { return int(Files::GetFreeSpace(Files::GetPersistentFolder()) >> 20); }
