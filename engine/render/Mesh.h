#pragma once

#include "engine/scene/Assets.h"

class MeshBuilder;

struct MeshVertex
{
    Vector3 position, normal;
    Vector2 uv; // metres on the surface; 0, 0: upper left
    Color color; // of this place, times the material's
    std::uint8_t uAxis = 3, vAxis = 3; // which scale of the object stretches u and v: x, y, z or none
};

// Triangles with one part per material, from content/meshes/. A mesh is authored as a list of shapes:
//
//     {"parts": [{"shape": "Box", "size": [1, 0.1, 1], "position": [0, 0.7, 0], "material": "Wood"},
//                {"shape": "Cylinder", "size": [0.1, 0.7, 0.1], "position": [0.4, 0.35, 0.4], "mirror": "xz"}]}
//
// Every shape fills a box of its size around its position. See MeshShapes.h for the shapes and their other members.
class Mesh : public Asset
{
public:
    struct Part
    {
        std::uint32_t firstIndex = 0, indexCount = 0;
        std::string material; // what it is made of unless its renderer says otherwise; may be empty
    };

    void Read(const JsonIn& in);
    void SetTriangles(std::vector<MeshVertex> newVertices, std::vector<std::uint32_t> newIndices); // one part
    void SetTriangles(MeshBuilder builder);

    const std::vector<MeshVertex>& GetVertices() const { return _vertices; }
    const std::vector<std::uint32_t>& GetIndices() const { return _indices; } // seen from outside: counter-clockwise
    const std::vector<Part>& GetParts() const { return _parts; }
    const Bounds& GetBounds() const { return _bounds; }
    bool IsBox() const; // fills its bounds
    unsigned GetVersion() const { return _version; }

private:
    std::vector<MeshVertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Part> _parts;
    Bounds _bounds;
    unsigned _version = 1;
};
