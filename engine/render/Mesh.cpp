/*
 * Builds a mesh's vertices and indices from the shapes in its file and keeps parts as ranges of
 * one shared index list. Read collects the shapes in a MeshBuilder, whose parts are then joined
 * end to end. Both ways of setting triangles end in the same function, which also renews the
 * bounds and raises the version.
 */
#include "engine/render/Mesh.h"

#include "engine/render/Material.h"
#include "engine/render/MeshShapes.h"

REGISTER_ASSET(Mesh, "meshes")

namespace
{
    struct MeshFile
    {
        std::vector<MeshShape> parts;
    };
    BOOST_DESCRIBE_STRUCT(MeshFile, (), (parts))
}

void Mesh::Read(const JsonIn& in)
{
    MeshFile file;
    Records::Read(in, file);
    MeshBuilder builder;
    for (const MeshShape& shape : file.parts)
    {
        builder.Add(shape);
        if (in.reading->isStrict && !shape.material.empty() && Assets::Load<Material>(shape.material) == nullptr)
            in.Report("finds no material \"" + shape.material + "\"");
    }
    SetTriangles(std::move(builder));
}

void Mesh::SetTriangles(MeshBuilder builder)
{
    std::vector<std::uint32_t> indices;
    std::vector<Part> parts;
    for (const auto& part : builder.parts)
    {
        // The range is taken before the indices are appended: after a part of 36 the next one
        // begins at 36.
        parts.push_back({std::uint32_t(indices.size()), std::uint32_t(part.indices.size()), part.material});
        indices.insert(indices.end(), part.indices.begin(), part.indices.end());
    }
    SetTriangles(std::move(builder.vertices), std::move(indices));
    // Has to follow the call above, which puts one part over everything.
    _parts = std::move(parts);
}

void Mesh::SetTriangles(std::vector<MeshVertex> newVertices, std::vector<std::uint32_t> newIndices)
{
    _vertices = std::move(newVertices);
    _indices = std::move(newIndices);
    _parts = {{0, std::uint32_t(_indices.size()), {}}};
    // Starts at a vertex, since starting at the origin would stretch the bounds of a mesh that
    // lies elsewhere.
    _bounds = _vertices.empty() ? Bounds() : Bounds{_vertices[0].position, _vertices[0].position};
    for (const MeshVertex& vertex : _vertices)
        _bounds.Include(vertex.position);
    ++_version;
}

bool Mesh::IsBox() const
{
    // Six faces, each with four corners and two triangles.
    if (_vertices.size() != 24 || _indices.size() != 36)
        return false;
    const Vector3 centre = _bounds.Center(), half = _bounds.Size() * 0.5f;
    return std::all_of(_vertices.begin(), _vertices.end(),
        [&](const MeshVertex& vertex)
        {
            const Vector3 p = vertex.position - centre;
            return Vector3{std::abs(p.x), std::abs(p.y), std::abs(p.z)} == half;
        });
}
