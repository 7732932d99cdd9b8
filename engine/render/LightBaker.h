#pragma once

#include "engine/base/Math.h"

#include <vector>

#include <cstdint>

class TriangleTree;

// Sun, sky and lamps as they are now, and what stands in their light.
class LightBaker
{
public:
    explicit LightBaker(const TriangleTree& tree);

    // On a surface. Places that differ in their variant (0 to 3) look along different ways: blurred together they see
    // everything.
    Color LightOn(const Vector3& point, const Vector3& normal, int variant = 0) const;
    // Around a thing, as a part of the light from everywhere; alpha: how much of the sun reaches it. The thing itself
    // stands in nobody's light, though it may have been here when the tree was built.
    Color LightAround(const Vector3& point, const void* thing) const;
    std::uint64_t GetKey() const; // the same for the same lights

private:
    struct Lamp
    {
        Vector3 position;
        Color color;
        float range;
    };
    const TriangleTree& _tree;
    Vector3 _sunWay;
    Quaternion _toSun;
    Color _sunColor, _above, _below;
    std::vector<Lamp> _lamps;
};

// The light on one thing, place after place. A level that begins again asks for the same ones: its rays are dear.
class LitPlaces
{
public:
    void Begin(const LightBaker& baker, std::vector<std::pair<Vector3, Color>> known)
    {
        _baker = &baker;
        _known = std::move(known);
        _places.clear();
    }
    Color LightOn(const Vector3& point, const Vector3& normal, int variant)
    {
        const std::size_t number = _places.size();
        const bool isKnown = number < _known.size() && _known[number].first == point;
        return _places.emplace_back(point, isKnown ? _known[number].second : _baker->LightOn(point, normal, variant))
            .second;
    }
    void End() { _known = {}; }
    std::vector<std::pair<Vector3, Color>> Take() { return std::move(_places); }

private:
    const LightBaker* _baker = nullptr;
    std::vector<std::pair<Vector3, Color>> _known, _places;
};
