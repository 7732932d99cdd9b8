#pragma once

#include "engine/ui/Canvas.h"

// Adds to a canvas's picture. Positions are in the units of the element that is being painted.
class Painter
{
public:
    explicit Painter(DrawList& list)
        : _list(&list)
    {
    }

    void Quad(const Rect& rect, Vector2 uvMin, Vector2 uvMax, const Color& color,
        const std::shared_ptr<const Texture>& texture);
    void Triangle(const Vector2 (&points)[3], const Vector2 (&uvs)[3], const Color& color,
        const std::shared_ptr<const Texture>& texture);
    // Sized in pixels and placed on whole ones: letters stay sharp. `at` is in units, `rect` in pixels from there.
    void SharpQuad(Vector2 at, const Rect& rect, Vector2 uvMin, Vector2 uvMax, const Color& color,
        const std::shared_ptr<const Texture>& texture);

    Vector2 ToPixels(Vector2 point) const { return _origin + _right * point.x + _up * point.y; }
    float GetScale() const { return _up.Length(); } // pixels of one unit
    bool IsUpright() const { return _up.x == 0 && _right.y == 0 && _up.y > 0 && _right.x == _up.y; }
    void Stand(const Transform& transform, const Transform* canvas); // canvas: the picture is in its units
    void Clip(const Rect& rect);

    float sharpness = 1; // pixels of letters per pixel of the picture
    float restScale = 1; // pixels of one unit when nothing is moving
    float pixelsPerUnit = 100; // of the canvas: sprites made for more of them are finer
    float alpha = 1;
    Color tint;
    const std::shared_ptr<Material>* material = nullptr;
    bool* isUnsettled = nullptr; // set by who wants to be painted again in the next frame

private:
    void Begin(const std::shared_ptr<const Texture>& texture);
    void Add(const Vector2 (&points)[4], Vector2 uvMin, Vector2 uvMax, const Color& color,
        const std::shared_ptr<const Texture>& texture);
    Color Blend(const Color& color) const
    {
        const Color tinted = color * tint;
        return {tinted.r, tinted.g, tinted.b, tinted.a * alpha};
    }

    DrawList* _list;
    Vector2 _origin, _right{1, 0}, _up{0, 1};
    float _clip[4] = {-1e6f, -1e6f, 1e6f, 1e6f};
};
