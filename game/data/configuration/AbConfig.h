#pragma once

#include "engine/base/Records.h"

enum class WindowType : int;

// Wherever a window of the type `original` would be built, one of the type `override` is built instead.
struct WindowTypeOverride
{
    std::string tag;
    int original = 0;
    int override = 0;
    bool operator==(const WindowTypeOverride&) const = default;
};
BOOST_DESCRIBE_STRUCT(WindowTypeOverride, (), (tag, original, override))

// The switches of comparisons between groups of players.
struct AbConfig
{
    bool correctParseMarker = false;
    bool tutorialHotStart = false; // the first press of Play starts a new game at once
    std::vector<::WindowTypeOverride> windowTypeOverride;
    bool activateCraneMinigame = false;
    bool operator==(const AbConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AbConfig, (), (correctParseMarker, tutorialHotStart, windowTypeOverride, activateCraneMinigame))
