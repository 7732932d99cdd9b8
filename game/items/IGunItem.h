#pragma once

#include <string>

// A held gun; it decides itself whether it fires or reloads.
struct IGunItem
{
    virtual ~IGunItem() = default;
    virtual const std::string& ItemId() const = 0;
    virtual void Fire() = 0;
};
