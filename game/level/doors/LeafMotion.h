#pragma once

#include "engine/animation/Tween.h"

// The way of a door's leaves. A new one ends the one before, wherever that has come to.
class LeafMotion
{
public:
    struct Leaf
    {
        const Ref<Transform>& leaf; // may be none
        const Vector3& to; // local
        float start = 0; // seconds after the first
    };
    void Start(Object& door, std::initializer_list<Leaf> leaves, float seconds, std::function<void()> onEnd)
    {
        _running.Kill();
        Sequence together(door);
        for (const Leaf& each : leaves)
            if (each.leaf)
                together.Insert(each.start, Tween::LocalMove(*each.leaf, each.to, seconds));
        together.SetClock(TweenClock::Fixed).OnComplete(std::move(onEnd));
        _running = together;
    }

private:
    Tween _running;
};
