#pragma once

#include <string>

// The machine's screen, and how much its graphics are asked for.
namespace Display
{
    std::string GetGraphicsName(); // of the graphics device; empty without a window

    float GetDensity(); // dots per inch; 96 where nobody knows

    void SetQualityLevel(int level); // 0 is the plainest, 2 the best

    int GetTargetFrameRate(); // frames a second; 0: as the screen has it
    void SetTargetFrameRate(int framesPerSecond);

    inline constexpr int neverSleep = -1;
    int GetSleepTimeout(); // seconds without touch until the screen may dim; 0: as the system has it
    void SetSleepTimeout(int seconds);

    void SetResolution(int width, int height, bool isFullScreen);

    // As long as one of these lives the window keeps its last picture: a new scene isn't ready to be seen.
    class HeldPicture
    {
    public:
        HeldPicture();
        ~HeldPicture();
        HeldPicture(const HeldPicture&) = delete;
        HeldPicture& operator=(const HeldPicture&) = delete;
    };
    bool IsPictureHeld();
}
