#pragma once

#include "engine/render/Texture.h"

class LitPlaces;

// The light on big flat surfaces, as small pictures side by side in one texture. Half of it is kept: light can be
// brighter than white.
class LightMap
{
public:
    struct Surface // a flat rectangle in the world
    {
        Vector3 corner, along, down, normal; // along and down: its edges from that corner
        int width = 0, height = 0; // places, one at each edge
        int x = 0, y = 0; // in the picture

        Vector2 PlaceOf(const Vector3& point) const; // in the picture, 0 to 1
    };
    LightMap() { Clear(); }
    void Clear();
    bool Reserve(Surface& surface); // false: it is full
    void Bake(const Surface& surface, LitPlaces& places);
    Vector2 GetWhite() const { return Vector2{1, 1} / size; } // a place that changes nothing
    const Texture& GetPicture() const { return _picture; }
    void Change() { ++_picture.version; }

private:
    static constexpr int size = 1024;
    Texture _picture{size, size};
    int _x = 0, _y = 0, _rowHeight = 0;
};
