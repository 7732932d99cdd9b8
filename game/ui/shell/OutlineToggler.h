#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/SceneReader.h"

// Draws a line around its object and what is below it, at a guide's wish.
class OutlineToggler : public Component
{
public:
    void OutlineOn(); // not on an object that is switched off
    void OutlineOff();
    bool IsOn() const;
    void SetOutlineStatic();
    void SetOutlineDynamic(); // it pulses

private:
    const std::shared_ptr<Material>& OutlineMaterial();
    std::shared_ptr<Material> _material;
};
