#pragma once

// Notices that a walk comes no nearer to its end: compares the distance of two moments, one second apart, every four
// seconds.
class StuckTest
{
public:
    bool IsStuck(float distance); // asked once per frame
    void Reset() { *this = {}; }

private:
    float _timer = 0, _delayTimer = 0, _rememberedDist = 0;
};
