#pragma once

#include "engine/render/FlatShape.h"
#include "engine/render/LightBaker.h"
#include "engine/render/LightMap.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/TriangleTree.h"

// All static meshes in one list of triangles, with the light and shadows of sun, sky and lamps baked into their
// corners. A renderer that moves or changes its looks after all leaves it and is drawn by itself.
class StaticGeometry
{
public:
    struct Vertex
    {
        Vector3 position;
        Vector2 uv, light; // places in the texture and in the light map
        std::uint32_t color;
    };
    struct Range // one part of one thing; those that look the same and lie close together follow each other
    {
        MeshRenderer* renderer = nullptr;
        const Shader* shader = nullptr;
        std::shared_ptr<Texture> texture;
        int layer = 0;
        std::array<int, 3> cell{};
        bool allowsOcclusion = true;
        Bounds bounds;
        std::uint32_t firstIndex = 0, indexCount = 0;
    };

    StaticGeometry();
    ~StaticGeometry();
    // Follows what came, went and changed. True: vertices and indices are new.
    bool Update();
    const std::vector<Range>& GetRanges() const { return _ranges; }
    const std::vector<Vertex>& GetVertices() const { return _vertices; }
    const std::vector<std::uint32_t>& GetIndices() const { return _indices; }

    const Texture& GetLightMap() const { return _lightMap.GetPicture(); }
    const std::vector<Matrix4>& GetWalls() const { return _walls; } // big boxes that nobody sees through

    bool Draws(const MeshRenderer& renderer) const { return renderer._batch == _number; }
    // Around a point in the open, for things that move; alpha: how much of the sun.
    Color LightAround(const Vector3& point, const MeshRenderer& renderer) const;
    const TriangleTree& GetTree() const { return _tree; }

private:
    enum Membership // or the number of the geometry that it joined
    {
        left = -2, // it moved or changed, for good
        aside = -3 // can't join, but stands still
    };
    struct Piece // one part of one renderer's mesh
    {
        std::shared_ptr<Life> life;
        MeshRenderer* renderer = nullptr;
        std::size_t part = 0;
        Range looks;
        std::vector<Vertex> vertices;
        std::vector<std::uint32_t> indices;
        std::vector<LightMap::Surface> surfaces; // big flat ones
        std::vector<int> surfaceOf; // per triangle; -1: lit at its corners
        LitPlaces places;
    };
    static unsigned SignatureOf(const MeshRenderer& renderer);
    static const Material* MaterialOf(const MeshRenderer& renderer, std::size_t part);
    static bool CanJoin(const MeshRenderer& renderer);
    static bool IsWall(const MeshRenderer& renderer);
    static void FindSurfaces(Piece& piece);
    void Reserve(std::size_t firstPiece);
    void Bake(Piece& piece);
    void BuildTree();
    void Join(const std::vector<MeshRenderer*>& newcomers);
    void Arrange();

    int _number;
    std::vector<Piece> _pieces;
    std::vector<Range> _ranges;
    std::vector<Vertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Matrix4> _walls;
    std::size_t _shown = 0, _waiting = 0; // which renderers; how many newcomers
    int _patience = 0; // pictures until they join
    TriangleTree _tree;
    std::uint64_t _litAs = 0; // what the light depends on
    LightMap _lightMap;
    std::unique_ptr<LightBaker> _baker;
};
