#pragma once

#include "engine/base/Records.h"

// One shape of an authored drawing, painted over those before it. The picture is 100 high, the origin at the lower
// left, y up. Edges are smooth at every size.
//     {"shape": "Circle", "center": [50, 50], "radius": 40, "fill": "#ffcc33", "stroke": "#332200", "width": 4}
struct VectorShape
{
    enum class Kind
    {
        Circle,
        Box, // corners rounded by the radius
        Polygon, // closed
        Line, // open, with round ends; width
        Arc, // of a circle, from and to in degrees, counter-clockwise from the right; width
        Star
    };
    BOOST_DESCRIBE_NESTED_ENUM(Kind, Circle, Box, Polygon, Line, Arc, Star)

    Kind shape = Kind::Circle;
    Vector2 center{50, 50}, size{80, 80};
    float radius = 0;
    std::vector<Vector2> points;
    bool curved = false; // round through the points
    float from = 0, to = 180;
    int tips = 5; // of a star
    float inner = 0.45f; // of a star: its dents, as a part of the radius
    float rotation = 0; // degrees, counter-clockwise about the centre
    std::optional<Color> fill, fillBelow; // the second: blends from above to below
    std::optional<Color> stroke;
    float width = 4;
    float soft = 0; // width of a blurred edge
    bool cut = false; // takes away what is there
    bool mirror = false; // again on the other side of x = 50
    int repeat = 1; // so many times around (50, 50)
};
BOOST_DESCRIBE_STRUCT(VectorShape, (),
    (shape, center, size, radius, points, curved, from, to, tips, inner, rotation, fill, fillBelow, stroke, width, soft,
        cut, mirror, repeat))

void Paint(const VectorShape& shape, int width, int height, std::vector<std::uint8_t>& pixels);
