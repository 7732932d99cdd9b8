#pragma once

#include "engine/base/Object.h"

#include <string>

// Makes ids that nobody else makes.
class IdFactory : public Object
{
public:
    std::string NewId() const; // 24 characters
    std::string NewGuid() const; // 36, in the hyphenated form
};
