#pragma once

#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Painter.h"
#include "engine/ui/Style.h"

// Base of everything that an element shows. Several may share one element: a button's face and its caption.
class Graphic : public ElementPart
{
public:
    Color GetColor() const { return _color.value_or(GetLook().color); }
    void SetColor(const Color& color);
    void SetAlpha(float alpha);
    const std::shared_ptr<Material>& GetMaterial() const { return _material; } // its effects; none: as it is
    void SetMaterial(std::shared_ptr<Material> material);
    bool CatchesHits() const { return _raycastTarget; }
    void SetCatchesHits(bool catches) { _raycastTarget = catches; }

    void CheckAuthored(const JsonIn& in) const override;
    virtual void Paint(Painter& painter, const Rect& rect) = 0;
    virtual int GetPlace() const { return 0; } // on one element, higher ones lie above: faces, icons, words
    // 0: no wish. A text becomes higher where it may not be wider than `width`.
    virtual Vector2 GetPreferredSize(float /*width*/) const { return {}; }

protected:
    const Style::Look& GetLook() const;

    std::optional<Color> _color; // none: the style's
    bool _raycastTarget = true;
    std::string _style; // of content/uistyle.json
    std::shared_ptr<Material> _material;

private:
    mutable const Style::Look* _look = nullptr;

    BOOST_DESCRIBE_CLASS(Graphic, (), (), (_color, _raycastTarget, _style, _material), ())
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

    const std::shared_ptr<Sprite>& GetSprite() const { return _sprite == nullptr ? GetLook().sprite : _sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite); // none: the style's, or a plain colour
    void SetFillAmount(float amount);

    void Paint(Painter& painter, const Rect& rect) override;
    Vector2 GetPreferredSize(float width) const override;

private:
    void PaintPie(Painter& painter, const Rect& rect, Vector2 uvMin, Vector2 uvMax) const;
    void PaintNineParts(Painter& painter, const Rect& rect, Vector2 uvMin, Vector2 uvMax) const;

    std::shared_ptr<Sprite> _sprite;
    bool _preserveAspect = false;
    bool _isCropped = false; // fills the element in its own proportions: what is too much is cut off
    Fill _fill = Fill::None;
    float _fillAmount = 1;
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (), (), (_sprite, _preserveAspect, _isCropped, _fill, _fillAmount))
};

// A second picture on the same element, above its face.
class Icon : public Image
{
public:
    void Paint(Painter& painter, const Rect& rect) override { Image::Paint(painter, _margin.Inside(rect)); }
    int GetPlace() const override { return 1; }

private:
    Insets _margin;
    BOOST_DESCRIBE_CLASS(Icon, (Image), (), (), (_margin))
};

// A texture as it is: a drawn one, or what a camera sees, at the size of the element.
class RawImage : public Graphic
{
public:
    const std::shared_ptr<const Texture>& GetTexture() const { return _texture; }
    void SetTexture(std::shared_ptr<const Texture> texture);
    void ShowCamera(Ref<Camera> camera); // it draws into here from now on

    void Paint(Painter& painter, const Rect& rect) override;

private:
    std::shared_ptr<const Texture> _texture;
    Ref<Camera> _camera;
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (), (), (_camera))
};
