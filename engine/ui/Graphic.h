#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"

// Adds to a canvas's picture; positions are in the element's own units.
struct Painter
{
    DrawList& list;
    const Transform& transform;
    const Matrix4& toPixels; // from the world
    float scale; // pixels per unit
    float alpha;
    const float* clip;

    void Quad(const Rect& rect, Vector2 uvMin, Vector2 uvMax, const Color& color,
        const std::shared_ptr<const Texture>& texture, float slant = 0);
    void Triangle(const Vector2 (&points)[3], const Vector2 (&uvs)[3], const Color& color,
        const std::shared_ptr<const Texture>& texture);
    void Begin(const std::shared_ptr<const Texture>& texture);
    Vector2 ToPixels(Vector2 point) const;
};

// Base of everything that an element shows.
class Graphic : public Component
{
public:
    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color);
    void SetAlpha(float alpha) { SetColor({_color.r, _color.g, _color.b, alpha}); }
    bool CatchesHits() const { return _raycastTarget; }
    void SetCatchesHits(bool catches) { _raycastTarget = catches; }
    RectTransform& GetRectTransform() const;

    virtual void Paint(Painter& painter, const Rect& rect) = 0;
    virtual Vector2 GetPreferredSize() const { return {}; } // 0: no wish

    void OnEnable() override { Changed(); }
    void OnDisable() override { Changed(); }

protected:
    void Changed(bool alsoLayout = false) const;

    Color _color{1, 1, 1, 1};
    bool _raycastTarget = true;
    std::string _style; // of content/uistyle.json

    BOOST_DESCRIBE_CLASS(Graphic, (), (), (), (_color, _raycastTarget, _style))
};

class Image : public Graphic
{
public:
    enum class Fill
    {
        None,
        Horizontal,
        Vertical,
        Radial // clockwise from above
    };
    BOOST_DESCRIBE_NESTED_ENUM(Fill, None, Horizontal, Vertical, Radial)

    const std::shared_ptr<Sprite>& GetSprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite);
    float GetFillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount);
    void SetFill(Fill fill);

    void OnWake() override;
    void Paint(Painter& painter, const Rect& rect) override;
    Vector2 GetPreferredSize() const override;

private:
    std::shared_ptr<Sprite> _sprite; // none: a plain colour
    bool _preserveAspect = false;
    Fill _fill = Fill::None;
    float _fillAmount = 1;
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (), (), (_sprite, _preserveAspect, _fill, _fillAmount))
};

// A texture as it is: what a camera has drawn into.
class RawImage : public Graphic
{
public:
    void SetTexture(std::shared_ptr<const Texture> texture);
    const std::shared_ptr<const Texture>& GetTexture() const { return _texture; }
    void Paint(Painter& painter, const Rect& rect) override;

private:
    std::shared_ptr<const Texture> _texture;
    bool _isUpsideDown = false; // a camera's picture
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (), (), (_isUpsideDown))
};
