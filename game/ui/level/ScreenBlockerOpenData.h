#pragma once

#include <boost/describe/enum.hpp>

#include <functional>

// What the full-screen blocker is opened with.
struct ScreenBlockerOpenData
{
    enum class Type
    {
        Transparent = 0,
        FadeIn = 1
    };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Transparent, FadeIn)
    Type OpenType = Type::Transparent;
    std::function<void()> OnComplete; // the screen is covered
};
