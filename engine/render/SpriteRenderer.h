#pragma once

#include "engine/render/FlatShape.h"
#include "engine/render/Sprite.h"

// Shows a sprite in the world.
class SpriteRenderer : public FlatShape
{
public:
    std::shared_ptr<Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;
    bool facesCamera = false; // turns with it; or else stands as its object does, seen from the front

    Bounds GetBounds() const override;
    void Build(const Eye& eye, std::vector<ShapeVertex>& corners) const override;
    const Texture* GetPicture() const override { return sprite != nullptr ? sprite->texture.get() : nullptr; }

private:
    BOOST_DESCRIBE_CLASS(SpriteRenderer, (FlatShape), (sprite, color, flipX, flipY, facesCamera), (), ())
};
