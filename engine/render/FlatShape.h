#pragma once

#include "engine/render/Renderer.h"

struct ShapeVertex
{
    Vector3 position;
    Vector2 uv;
    std::uint32_t color; // as PackColor gives it
};

// Light can be brighter than white: colours up to 2 are kept.
std::uint32_t PackColor(const Color& color);

// A rectangle around its centre; to its right and upper edge. The texture's part: upper left to lower right.
void AddQuad(std::vector<ShapeVertex>& corners, const Vector3& centre, const Vector3& right, const Vector3& up,
    const Color& color, Vector2 uvMin = {0, 0}, Vector2 uvMax = {1, 1});

// Base of what is made anew for every picture, mostly turned to the camera: sprites, lines, trails, particles.
class FlatShape : public Renderer
{
public:
    struct Eye
    {
        Vector3 position, right, up, ahead;
    };
    // Adds quads of four corners each, in order around the edge.
    virtual void Build(const Eye& eye, std::vector<ShapeVertex>& corners) const = 0;
    virtual const Texture* GetPicture() const;

    static const std::vector<FlatShape*>& All(); // running ones

    void OnEnable() override;
    void OnDisable() override;

protected:
    std::vector<std::shared_ptr<Material>> GetDefaultMaterials() const override;

private:
    BOOST_DESCRIBE_CLASS(FlatShape, (Renderer), (), (), ())
};
