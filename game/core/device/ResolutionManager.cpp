/*
 * Sets the drawing resolution as a share of the full size and stores the choice. Init takes size
 * and quality from the preferences or, when there are none, records the screen's size and starts
 * with High. Both ways end in SetGraphics.
 */
#include "game/core/device/ResolutionManager.h"

#include "engine/platform/Display.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Screen.h"

void ResolutionManager::Init()
{
    if (Preferences::Has(RESOLUTION_PREFS))
    {
        // The recorded size is used rather than the current one, so that reductions don't add up
        // from run to run.
        defaultResolution
            = {float(Preferences::GetInt(RESOLUTION_PREFS_X)), float(Preferences::GetInt(RESOLUTION_PREFS_Y))};
        LoadGraphicsSettings(Preferences::GetInt(RESOLUTION_PREFS));
        return;
    }
    // Must come before the call below, which scales this size.
    defaultResolution = {float(Screen::GetWidth()), float(Screen::GetHeight())};
    SetResolutionFirstTime();
}

void ResolutionManager::SetResolutionFirstTime()
{
    Preferences::SetInt(RESOLUTION_PREFS_X, Screen::GetWidth());
    Preferences::SetInt(RESOLUTION_PREFS_Y, Screen::GetHeight());
    SetGraphics(GraphicsQuality::High);
}

void ResolutionManager::LoadGraphicsSettings(int stored)
{
    // Any stored number but 0 and 1 counts as High.
    graphics = stored == 0 ? GraphicsQuality::Low : stored == 1 ? GraphicsQuality::Mid : GraphicsQuality::High;
    SetGraphics(graphics);
}

void ResolutionManager::SetGraphics(GraphicsQuality quality)
{
    const Vector2 size = ResolVector(quality);
    Display::SetResolution(int(size.x), int(size.y), true);
    Preferences::SetInt(RESOLUTION_PREFS, int(quality));
    Display::SetQualityLevel(1);
}

Vector2 ResolutionManager::ResolVector(GraphicsQuality quality) const
{
    // In the order of the enum: 1920 x 1080 at Mid gives 960 x 540.
    constexpr float parts[] = {0.25f, 0.5f, 1};
    return defaultResolution * parts[int(quality)];
}
