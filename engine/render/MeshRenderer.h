#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

// Shows a mesh, one material per part. Written short in scene files:
//     {"MeshRenderer": {"mesh": "Box", "material": "Wood", "color": "#cc9980", "isStatic": true}}
// Without materials it wears what the mesh names.
class MeshRenderer : public Renderer
{
public:
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Mesh> mesh);
    Bounds GetBounds() const override;

    Color color; // tints all its materials
    bool isStatic = false; // never moves: drawn together with its neighbours, with baked light and shadows
    bool castsShadow = true;

    static const std::vector<MeshRenderer*>& All(); // running ones

    void OnEnable() override;
    void OnDisable() override;

protected:
    std::vector<std::shared_ptr<Material>> GetDefaultMaterials() const override; // the mesh's own

private:
    friend class SceneDrawing;
    friend class StaticGeometry;
    std::shared_ptr<Mesh> _mesh;
    std::size_t _place = 0; // among the running ones

    struct Shown // what drawing remembers until the object moves
    {
        unsigned version = ~0u;
        float pose[12]; // three rows of four
        Vector3 scale;
        Bounds bounds;
        Color light, lightGoal; // around it; alpha: how much of the sun reaches it
        Vector3 litAt{1e9f, 0, 0};
    };
    mutable Shown _shown;
    int _batch = -1; // its membership in the static geometry
    unsigned _signature = 0; // of what was baked

    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (color, isStatic, castsShadow), (), (_mesh))
};
