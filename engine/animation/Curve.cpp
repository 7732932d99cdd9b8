/*
 * Evaluates a curve between its keys, straight or smooth, and reads and writes it as JSON. At
 * finds the two keys around a time and, for a smooth curve, joins them by a cubic with a slope at
 * each. A bare list of keys stands for a smooth curve, an object with "linear" for a straight one.
 */
#include "engine/animation/Curve.h"

float Curve::At(float time) const
{
    if (keys.empty())
        return 0;
    // Finds the first key later than the time, which needs the keys in order. So a.time <= time <
    // b.time, and span can't be 0 even where two keys share a time.
    const auto next = std::upper_bound(
        keys.begin(), keys.end(), time, [](float wanted, const Key& key) { return wanted < key.time; });
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key& a = *std::prev(next);
    const Key& b = *next;
    const float span = b.time - a.time, t = (time - a.time) / span;
    if (!isSmooth)
        return a.value + (b.value - a.value) * t;
    // Slopes from the neighbours; flat where the curve turns, so that it never overshoots its keys.
    const std::size_t last = keys.size() - 1;
    const auto slope = [&](std::size_t i)
    {
        if ((i == 0 || i == last) && !isCyclic)
            return 0.0f;
        // In a cyclic curve the last key stands for the first, one turn later, so the neighbour
        // across the seam is the second key from the other end, moved by a turn. With keys at 0, 1
        // and 2, the one before the first lies at 1 - 2 = -1. Both ends thus get the same slope.
        const Key turn{keys[last].time - keys[0].time, keys[last].value - keys[0].value};
        Key before = i > 0 ? keys[i - 1] : keys[last - 1], after = i < last ? keys[i + 1] : keys[1];
        if (i == 0)
            before = {before.time - turn.time, before.value - turn.value};
        if (i == last)
            after = {after.time + turn.time, after.value + turn.value};
        const float left = (keys[i].value - before.value) / std::max(1e-6f, keys[i].time - before.time);
        const float right = (after.value - keys[i].value) / std::max(1e-6f, after.time - keys[i].time);
        // The harmonic mean leans towards the flatter side: 1 and 3 give 1.5. Slopes of opposite
        // sign or 0 are caught first, which also keeps the divisor from being 0.
        return left * right <= 0 ? 0.0f : 2 * left * right / (left + right);
    };
    const auto index = std::size_t(next - keys.begin());
    // Slopes are per unit of time, but t runs from 0 to 1 across the span, so they are scaled by
    // it.
    const float m0 = slope(index - 1) * span, m1 = slope(index) * span;
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * b.value + (t3 - t2) * m1;
}

bool Records::Custom<Curve>::Read(const JsonIn& in, Curve& curve)
{
    if (in.IsList())
        return Records::Read(in, curve.keys);
    const auto keys = in.Member("linear");
    if (!keys)
        return in.Report("wants a list of [time, value]"), false;
    curve.isSmooth = false;
    return Records::Read(*keys, curve.keys);
}

void Records::Custom<Curve>::Write(const JsonOut& out, const Curve& curve)
{
    if (curve.isSmooth)
        return Records::Write(out, curve.keys);
    out.SetObject();
    Records::Write(out.Member("linear"), curve.keys);
}
