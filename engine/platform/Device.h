#pragma once

#include <string>
#include <vector>

// What the game may know of the machine and of this installation.
namespace Device
{
    // Random, made at the first start: for screens and services.
    std::string GetId();
    // Another one, that never leaves the device: the saves are encrypted with it. Lies in a file of its own with a
    // second copy beside it. Throws when there is one but it can't be read now: a new one would cost every save.
    std::string GetSecret();
    bool HasSecret(); // false: the next GetSecret makes one
    // Whole ones that aren't GetSecret: the two copies once differed, and some saves need the other.
    std::vector<std::string> GetOtherSecrets();
    bool KeepSecret(); // is it on the disk? Tries again when it isn't; nothing may be encrypted with it before
    void Forget(); // reads both anew: after the persistent folder has changed

    int GetMemoryMegabytes();
    int GetFreeSpaceMegabytes();
}
