#pragma once

#include "engine/base/Math.h"
#include "engine/base/Object.h"

// Draws the game in fewer pixels, and remembers the choice. The device's own resolution stays until Init is called.
class ResolutionManager : public Object
{
public:
    enum class GraphicsQuality
    {
        Low,
        Mid,
        High
    };
    void Init();
    void SetGraphics(GraphicsQuality quality);
    void LoadGraphicsSettings(int stored);
    void SetResolutionFirstTime();
    Vector2 ResolVector(GraphicsQuality quality) const;

    static inline GraphicsQuality graphics = GraphicsQuality::Low; // as last read from the preferences
    Vector2 defaultResolution; // full width and height in pixels

    static constexpr const char *RESOLUTION_PREFS = "resolution_prefs", *RESOLUTION_PREFS_X = "resolution_prefs_X",
                                *RESOLUTION_PREFS_Y = "resolution_prefs_Y";
};
