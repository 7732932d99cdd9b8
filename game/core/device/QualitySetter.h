#pragma once

#include "engine/scene/Component.h"

// Lowers the graphics on weak devices and asks for 60 frames a second.
class QualitySetter : public Component
{
public:
    enum QualityLevel
    {
        SuperLow = 0,
        Low = 1,
        Normal = 2
    };
    static QualityLevel DesirableLevel(int memoryMegabytes, const std::string& graphicsName);

    void OnWake() override;
    void OnStart() override;

private:
    static constexpr int SuperLowMemory = 1600, LowMemory = 2048; // megabytes, and below
    static constexpr int FrameRate = 60;
};

// Keeps the screen from dimming while the game runs.
class SleepTimeoutInit : public Component
{
public:
    void OnWake() override;
};
