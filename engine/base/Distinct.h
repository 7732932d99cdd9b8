#pragma once

#include <initializer_list>

// For lists that are written by hand: static_assert(AreDistinct({…})) finds a number that stands there twice.
consteval bool AreDistinct(std::initializer_list<int> numbers)
{
    for (const int* each = numbers.begin(); each != numbers.end(); ++each)
        for (const int* other = numbers.begin(); other != each; ++other)
            if (*each == *other)
                return false;
    return true;
}
