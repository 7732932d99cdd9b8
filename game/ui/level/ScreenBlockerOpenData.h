#pragma once

#include <functional>

// What the full-screen blocker is opened with.
struct ScreenBlockerOpenData
{
    enum class Type
    {
        Transparent = 0,
        FadeIn = 1
    };
    Type OpenType = Type::Transparent;
    std::function<void()> OnComplete; // the screen is covered
};
