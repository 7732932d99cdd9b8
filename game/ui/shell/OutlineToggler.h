#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/SceneReader.h"

// Draws a line around things, at a guide's wish: around its object and what is below it, or around what is authored.
// What else happens to their materials meanwhile, lamps lit or things frozen, stays when the line goes.
class OutlineToggler : public Component
{
public:
    void OutlineOn(); // not on an object that is switched off
    void OutlineOff();
    void SetOutlineStatic();
    void SetOutlineDynamic(); // it pulses
    bool IsActive = false; // for those who switch it off for a while

private:
    const std::shared_ptr<Material>& OutlineMaterial();
    void SetSpeed(float speed);

    std::vector<Ref<Renderer>> renderers; // none: all there are when it is switched on
    Ref<SceneObject> specialOutlineObject; // shown instead of a line
    std::shared_ptr<Material> _material;
    std::vector<Ref<Renderer>> _outlined;
    BOOST_DESCRIBE_CLASS(OutlineToggler, (), (), (), (renderers, specialOutlineObject))
};

// Adds an effect to things and swaps some of their materials while it is on.
class SpecialOutlineToggler : public Component
{
public:
    struct MaterialPair
    {
        std::shared_ptr<Material> origMaterail, swapMaterial;
    };
    void OutlineOn();
    void OutlineOff();

private:
    struct Swapped
    {
        Ref<Renderer> renderer;
        std::size_t slot;
        std::shared_ptr<Material> own, shown;
    };
    void Swap(Renderer& renderer);

    std::shared_ptr<Material> specialOutlineMat;
    std::vector<Ref<Renderer>> renderers; // none: all there are when it is switched on
    std::vector<Ref<Renderer>> swapMatsRends;
    std::vector<MaterialPair> matPairs; // one after another: A to B, then B to C, makes A a C
    std::vector<Ref<Renderer>> _outlined;
    std::vector<Swapped> _swapped;
    BOOST_DESCRIBE_CLASS(SpecialOutlineToggler, (), (), (), (specialOutlineMat, renderers, swapMatsRends, matPairs))
};
BOOST_DESCRIBE_STRUCT(SpecialOutlineToggler::MaterialPair, (), (origMaterail, swapMaterial))
