#pragma once

#include "engine/render/Texture.h"

// A part of a texture as one flat picture: icons, buttons, signs. content/sprites/ holds vector drawings (see
// VectorPicture.h) and pictures of meshes: {"mesh": "Key", "rotation": [-20, 30, 0]}. They are painted when they are
// first drawn.
class Sprite : public Asset
{
public:
    void Read(const JsonIn& in);
    std::shared_ptr<Sprite> GetFiner(int times) const; // the same picture with more pixels: to be shown large
    float GetWidth() const { return float(texture ? texture->width : 0) * (uvMax.x - uvMin.x); } // pixels
    float GetHeight() const { return float(texture ? texture->height : 0) * (uvMax.y - uvMin.y); }

    std::shared_ptr<Texture> texture;
    Vector2 uvMin{0, 0}, uvMax{1, 1}; // upper left, lower right
    Vector2 pivot{0.5f, 0.5f}; // from the lower left
    float border[4] = {0, 0, 0, 0}; // left, bottom, right, top: pixels that keep their size when it is stretched
    float pixelsPerUnit = 100;

private:
    void Paint(int width, int height); // when it is first drawn
    std::function<void(int width, int height, std::vector<std::uint8_t>& pixels)> _paint;
};
