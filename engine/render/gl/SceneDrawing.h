#pragma once

#include "engine/render/FlatShape.h"
#include "engine/render/Graphics.h"
#include "engine/render/OcclusionBuffer.h"
#include "engine/render/StaticGeometry.h"
#include "engine/render/gl/GlProgram.h"
#include "engine/render/gl/GlResources.h"

class Camera;
class DrawLayer;

// Draws the three-dimensional things that one camera sees.
class SceneDrawing
{
public:
    explicit SceneDrawing(GlTextures& textures);
    ~SceneDrawing();

    // Into the bound frame buffer. Flipped: the upper row first, as textures are kept.
    // `drawCanvas` draws a canvas that stands in the world.
    void Draw(
        const Camera& camera, bool isFlipped, const std::function<void(const DrawLayer&, const Matrix4&)>& drawCanvas);
    void BeginPicture(); // before the first camera
    void FreeUnused();

    Graphics::Figures figures;

private:
    struct Item // one part of a mesh, a flat shape or a canvas
    {
        int queue, order;
        float distance;
        const Shader* shader;
        const Material* material;
        const Texture* texture;
        const Mesh* mesh;
        std::size_t part; // all parts when there are fewer
        const MeshRenderer* renderer;
        const FlatShape* shape;
        const DrawLayer* canvas;
    };
    struct Blob // a soft round shadow
    {
        Vector3 centre; // its height: the lower end of the thing
        float radius;
    };
    struct View;
    enum class Corners // what is known of them
    {
        Mesh,
        Colored, // in the world, with their light
        Mapped // ... and a place in the light map
    };

    void Collect(const Camera& camera, const View& view);
    void Collect(const MeshRenderer& renderer, float distance);
    void DrawMeshes(const std::vector<Item>& items, std::size_t first, std::size_t last, const View& view);
    void DrawShapes(const std::vector<Item>& items, std::size_t first, std::size_t last, const View& view);
    void DrawCorners(const Shader& shader, const Texture* texture, const View& view);
    void DrawShadows(const View& view);
    void AddShadow(const Vector3& ground, float spread, float strength);
    void DrawSky(const Camera& camera, const View& view);
    void AddInstance(const Item& item);
    void FindWalls(const Camera& camera, const View& view);
    void UploadWalls();
    void DrawWalls(const View& view);
    void DrawStatic(const Camera& camera, const View& view);
    void Refresh(const MeshRenderer& renderer) const;
    void Light(const MeshRenderer& renderer, const Vector3& onlooker) const;
    const GlProgram& Use(const Shader& shader, Corners corners, const View& view);
    void SetValues(const GlProgram& program, const Material& material);
    static bool IsAlike(const Item& a, const Item& b);

    GlTextures& _textures;
    GlMeshes _meshes;
    std::vector<std::pair<int, std::unique_ptr<GlProgram>>> _programs;
    std::unique_ptr<GlProgram> _sky;
    std::shared_ptr<Texture> _clouds, _sun, _shadow;
    std::vector<const MeshRenderer*> _standing; // near things that throw a shadow on the ground
    std::vector<Blob> _blobs;
    std::vector<Item> _solid, _clear;
    StaticGeometry _static;
    OcclusionBuffer _occlusion;
    unsigned _staticArray = 0, _staticVertices = 0, _staticIndices = 0;
    std::unique_ptr<GlProgram> _depthOnly;
    unsigned _wallArray = 0, _wallBuffer = 0;
    int _wallCorners = 0;
    std::vector<int> _rangeCounts;
    std::vector<const void*> _rangeStarts;
    std::vector<float> _instances;
    std::vector<ShapeVertex> _corners;
    std::vector<const GlProgram*> _prepared; // have their values of this view
    unsigned _instanceBuffer = 0, _shapeArray = 0, _shapeBuffer = 0, _shapeIndices = 0, _emptyArray = 0;
    std::size_t _quadCount = 0;
};
