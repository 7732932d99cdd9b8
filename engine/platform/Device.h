#pragma once

#include <string>

// What the game may know of the machine and of this installation.
namespace Device
{
    // Random, made at the first start: for screens and services.
    std::string GetId();
    // Another one, that never leaves the device: the saves are encrypted with it. Lies in a file of its own with a
    // second copy beside it, both on disk before this first returns.
    std::string GetSecret();
    void Forget(); // reads both anew: after the persistent folder has changed

    int GetMemoryMegabytes();
    int GetFreeSpaceMegabytes();
}
