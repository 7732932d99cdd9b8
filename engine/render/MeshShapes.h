#pragma once

#include "engine/render/Mesh.h"

// One shape of an authored mesh. Every shape fills a box of its size around its position.
struct MeshShape
{
    enum class Kind
    {
        Box,
        RoundedBox, // edges rounded by the radius
        Sphere,
        Capsule, // upright
        Cylinder, // upright
        Cone,
        Plane, // lies flat, seen from above
        Quad, // stands, seen from the front (looking along +z)
        Wedge, // a ramp that rises towards +z
        Torus, // lies flat; the radius is that of its tube
        Lathe, // the profile turned about the upright axis
        Extrude // the outline, x and y, as thick as the size's z
    };
    BOOST_DESCRIBE_NESTED_ENUM(
        Kind, Box, RoundedBox, Sphere, Capsule, Cylinder, Cone, Plane, Quad, Wedge, Torus, Lathe, Extrude)

    Kind shape = Kind::Box;
    std::string mesh; // another mesh instead of a shape
    Vector3 size = Vector3::one;
    Vector3 position, rotation;
    std::string material; // its name; every material makes a part of the mesh
    Color color;
    int segments = 0; // around round shapes; 0: as many as suit them
    float radius = 0.1f; // of rounded edges and of a torus' tube
    float top = 1; // cylinders and boxes: the upper end's width, as a part of the lower one's
    std::vector<Vector2> profile; // Lathe: distance from the axis and height, from below upwards; 0.5 is the edge
    std::vector<Vector2> outline; // Extrude: counter-clockwise as seen from the front; may have dents
    std::string mirror; // "x", "z" or "xz": again on the other side of the mesh's origin
    int repeat = 1; // so many times, each further by the step
    Vector3 step;
    bool faceted = false; // round shapes with flat faces: rocks, crystals
    bool fit = false; // the texture once over each face, instead of metre by metre
};
BOOST_DESCRIBE_STRUCT(MeshShape, (),
    (shape, mesh, size, position, rotation, material, color, segments, radius, top, profile, outline, mirror, repeat,
        step, faceted, fit))

// Collects the triangles of shapes, per material.
class MeshBuilder
{
public:
    void Add(const MeshShape& shape);

    struct Part
    {
        std::string material;
        std::vector<std::uint32_t> indices;
    };
    std::vector<Part> parts; // in the order in which their materials first come
    std::vector<MeshVertex> vertices;

private:
    std::vector<std::uint32_t>& IndicesOf(const std::string& material);
    void AddOnce(const MeshShape& shape, const Vector3& offset, const Vector3& mirror);
};
