/*
 * Shake, run as a routine, sets strength, speed and length; OnFrame then counts the time down and
 * computes noise, and OnLate puts it on cameraObject. One set of fields serves all shakes, so a
 * new one replaces the settings of the one still running.
 */
#include "game/devtools/showcase/CameraShaker.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

namespace Showcase
{
    REGISTER_COMPONENT(CameraShaker)

    static float GradientAt(int x, int y, float wayX, float wayY)
    {
        // Unsigned numbers wrap round by definition, so negative lattice points hash as well.
        std::uint32_t hash = std::uint32_t(x) * 374761393u + std::uint32_t(y) * 668265263u;
        hash = (hash ^ hash >> 13) * 1274126177u;
        // The upper 24 bits become a share of a full turn, the direction of the gradient at this
        // lattice point.
        const float angle = float(hash >> 8) / float(1 << 24) * 6.2831853f;
        return std::cos(angle) * wayX + std::sin(angle) * wayY;
    }

    // Gradient noise, 0 to 1, without jumps.
    static float Perlin(float x, float y)
    {
        // Has slope 0 at 0 and 1, so neighbouring cells join without a kink.
        const auto fade = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
        const int left = int(std::floor(x)), low = int(std::floor(y));
        const float u = x - float(left), v = y - float(low);
        const float below = Lerp(GradientAt(left, low, u, v), GradientAt(left + 1, low, u - 1, v), fade(u));
        const float above
            = Lerp(GradientAt(left, low + 1, u, v - 1), GradientAt(left + 1, low + 1, u - 1, v - 1), fade(u));
        return Clamp01(0.5f + Lerp(below, above, fade(v)) * 0.7071f);
    }

    // Up at once, then slowly down: through (0, 0), steep there, (0.2, 1) and (1, 0).
    static float SmoothCurve(float part)
    {
        constexpr float peak = 0.2f, steepness = 12.566371f;
        if (part >= peak)
        {
            const float t = Clamp01((part - peak) / (1 - peak));
            return 1 - t * t * (3 - 2 * t);
        }
        const float t = Clamp01(part / peak);
        // The first term brings the steep start and is 0 at both ends; a part of 0.1 gives t = 0.5
        // and 0.31 + 0.5 = 0.81.
        return t * (1 - t) * (1 - t) * steepness * peak + t * t * (3 - 2 * t);
    }

    void CameraShaker::DrawOffsets()
    {
        noiseOffset = {Random::Range(0.0f, 32.0f), Random::Range(0.0f, 32.0f), Random::Range(0.0f, 32.0f)};
    }

    Routine CameraShaker::Shake(float amp, float freq, float dur, float wait)
    {
        if (wait > 0)
            co_await Seconds(wait);
        DrawOffsets();
        amplitude = amp;
        frequency = freq;
        duration = dur;
        // Time overrun by the last shake is taken off: with dur 2, -0.01 left gives 1.99. A shake
        // still running adds nothing, as the result is capped at dur.
        timeRemaining = std::min(dur, dur + timeRemaining);
    }

    void CameraShaker::OnFrame()
    {
        if (timeRemaining <= 0)
            return;
        const float step = float(FrameLoop::Current().GetClock().step);
        timeRemaining -= step;
        noiseOffset += Vector3::one * (step * frequency);
        noise = Vector3(Perlin(noiseOffset.x, 0), Perlin(noiseOffset.y, 1), Perlin(noiseOffset.z, 2))
            - Vector3::one * 0.5f;
        // The part goes from 0 to 1 over the shake. A dur of 0 does not get here, since Shake
        // leaves no time remaining for it.
        noise *= amplitude * SmoothCurve(1 - timeRemaining / duration);
    }

    void CameraShaker::OnLate()
    {
        if (timeRemaining <= 0 || !cameraObject)
            return;
        // The same noise counts as a distance and as degrees.
        cameraObject->SetLocalPosition(noise);
        cameraObject->SetLocalEulerAngles(noise);
    }
}
