#pragma once

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// Base of everything that a scene object shows: meshes, sprites, lines, trails, particles.
// Switched on and off by SetEnabled.
class Renderer : public Component
{
public:
    // The shared materials: a change to one of them shows wherever it is used.
    const std::vector<std::shared_ptr<Material>>& GetSharedMaterials() const { return Materials(); }
    std::shared_ptr<Material> GetSharedMaterial() const { return Materials().empty() ? nullptr : Materials()[0]; }
    void SetSharedMaterials(std::vector<std::shared_ptr<Material>> materials);
    void SetSharedMaterial(std::shared_ptr<Material> material) { SetSharedMaterials({std::move(material)}); }
    // Its own copies, made at the first call. Null where there is no material.
    std::vector<std::shared_ptr<Material>> GetMaterials();
    std::shared_ptr<Material> GetMaterial(std::size_t index = 0);
    void SetMaterials(std::vector<std::shared_ptr<Material>> materials) { SetSharedMaterials(std::move(materials)); }

    virtual Bounds GetBounds() const = 0; // in the world
    bool IsVisible() const { return _isVisible; } // some camera drew it in the last picture

    bool allowsOcclusion = true; // not drawn behind closed portals and big walls
    int sortingOrder = 0; // of see-through things: higher ones are drawn later

protected:
    // What it wears when nothing else is authored.
    virtual std::vector<std::shared_ptr<Material>> GetDefaultMaterials() const;
    void DefaultMaterialsChanged();

private:
    friend class SceneDrawing;
    friend class StaticGeometry;
    std::vector<std::shared_ptr<Material>>& Materials() const;

    mutable std::vector<std::shared_ptr<Material>> _materials;
    std::shared_ptr<Material> _material; // authored short form of a list with one entry
    unsigned _materialsVersion = 0; // 0: as authored
    std::vector<Ref<Material>> _own;
    bool _isVisible = false;

    BOOST_DESCRIBE_CLASS(Renderer, (), (sortingOrder, allowsOcclusion), (), (_materials, _material))
};
