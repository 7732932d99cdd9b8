/*
 * Fits graphics quality to the device on wake and sets the frame rate on start. The quality is
 * only set for weak devices; otherwise the current level stays. A second component turns off the
 * screen's sleep timeout.
 */
#include "game/core/device/QualitySetter.h"

#include "engine/platform/Device.h"
#include "engine/platform/Display.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(QualitySetter)
REGISTER_COMPONENT(SleepTimeoutInit)

static const char* const lowQualityGraphics[] = {"GE8100", "GE8200", "GE8300", "GE8310", "GE8320", "GE8322", "GE8325",
    "GE8340", "GE8430", "IMG8100", "IMG8200", "IMG8300", "IMG8310", "IMG8320", "IMG8322", "IMG8325", "IMG8340",
    "IMG8430", "G51", "T820", "T830", "Adreno 306", "Adreno 308", "Adreno 504", "Adreno 505", "Adreno 506",
    "Adreno 509", "Adreno 512", "Adreno 610", "Adreno 612"};

// Memory decides first: 1600 MB gives SuperLow and 2048 MB gives Low, whatever the graphics chip.
// Above that the chip's name decides.
QualitySetter::QualityLevel QualitySetter::DesirableLevel(int memoryMegabytes, const std::string& graphicsName)
{
    if (memoryMegabytes <= SuperLowMemory)
        return SuperLow;
    if (memoryMegabytes <= LowMemory)
        return Low;
    // Looks for each part anywhere in the name, minding upper and lower case, because names may
    // carry more text around the model.
    const bool isWeak = std::any_of(std::begin(lowQualityGraphics), std::end(lowQualityGraphics),
        [&](const char* part) { return graphicsName.find(part) != graphicsName.npos; });
    return isWeak ? Low : Normal;
}

void QualitySetter::OnWake()
{
    if (const auto level = DesirableLevel(Device::GetMemoryMegabytes(), Display::GetGraphicsName()); level < Normal)
        Display::SetQualityLevel(level);
}

void QualitySetter::OnStart() { Display::SetTargetFrameRate(FrameRate); }

void SleepTimeoutInit::OnWake() { Display::SetSleepTimeout(Display::neverSleep); }
