#pragma once

#include <boost/describe/enum.hpp>

// How a thing is held: where, by which hands, with which fingers.
enum class ItemSize
{
    None = 0,
    Big = 1,
    Middle = 2,
    Small = 3,
    Pistol = 4
};
BOOST_DESCRIBE_ENUM(ItemSize, None, Big, Middle, Small, Pistol)
