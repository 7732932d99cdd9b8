/*
 * Compares the memory and free space that the device reports with the configured minimums,
 * measuring afresh on every call.
 */
#pragma once

#include "engine/platform/Device.h"

#include <boost/describe/class.hpp>

// What the game needs of the device, in megabytes.
struct DeviceRequirementsConfig
{
    bool correctParseMarker = false;
    int RequiredFreeSpace = 0;
    int RequiredRam = 0;

    static int HasFreeSpace() { return Device::GetFreeSpaceMegabytes(); }
    static int HasRAM() { return Device::GetMemoryMegabytes(); }
    // Exactly the required amount is enough: with 500 required, 500 free passes and 499 doesn't.
    bool NoFreeSpace() const { return HasFreeSpace() < RequiredFreeSpace; }
    bool NotEnoughRAM() const { return HasRAM() < RequiredRam; }
    bool operator==(const DeviceRequirementsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(DeviceRequirementsConfig, (), (correctParseMarker, RequiredFreeSpace, RequiredRam))
