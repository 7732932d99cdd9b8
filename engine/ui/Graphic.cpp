/*
 * Paints the pictures of elements as quads and triangles for the Painter. Setters only store a
 * value and call ChangePicture; what isn't set comes from the style's look. Image::Paint first
 * narrows the rectangle and the texture coordinates by proportion, crop and fill, then ends in a
 * pie, nine parts or a single quad. RawImage shows a texture, which a camera may own and which is
 * then sized to the element.
 */
#include "engine/ui/Graphic.h"

#include "engine/render/Camera.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Image)
REGISTER_COMPONENT(Icon)
REGISTER_COMPONENT(RawImage)

void Graphic::CheckAuthored(const JsonIn& in) const
{
    if (!_style.empty() && !Style::Has(_style))
        in.Report("knows no style \"" + _style + "\"" + Records::Suggest(_style, Style::List()));
}

const Style::Look& Graphic::GetLook() const
{
    // Looked up on first use and kept: a later change of _style would go unnoticed, and the looks
    // have to stay where they are in memory.
    if (_look == nullptr)
        _look = &Style::Find(_style);
    return *_look;
}

void Graphic::SetColor(const Color& color)
{
    // Compared with the colour in effect, so setting the style's own colour stores nothing and the
    // element still follows its style.
    if (GetColor() == color)
        return;
    _color = color;
    ChangePicture();
}
void Graphic::SetAlpha(float alpha)
{
    // Red, green and blue may come from the style here; a changed alpha fixes them as the
    // element's own.
    const Color color = GetColor();
    SetColor({color.r, color.g, color.b, alpha});
}
void Graphic::SetMaterial(std::shared_ptr<Material> material)
{
    _material = std::move(material);
    ChangePicture();
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite) { _sprite = std::move(sprite), ChangePicture(); }
void Image::SetFillAmount(float amount)
{
    if (std::exchange(_fillAmount, Clamp01(amount)) != amount)
        ChangePicture();
}

static bool HasBorder(const Sprite& sprite)
{
    return std::any_of(std::begin(sprite.border), std::end(sprite.border), [](float side) { return side > 0; });
}

Vector2 Image::GetPreferredSize(float) const
{
    const auto& sprite = GetSprite();
    // Sprites with a border are made to be stretched and so have no size to wish for.
    if (sprite == nullptr || HasBorder(*sprite))
        return {};
    const Canvas* canvas = GetRectTransform().GetCanvas();
    // At 100 canvas pixels per unit, a sprite 200 wide with 50 pixels per unit wishes for 400.
    const float scale = (canvas == nullptr ? 100 : canvas->GetPixelsPerUnit()) / std::max(1.0f, sprite->pixelsPerUnit);
    return Vector2{sprite->GetWidth(), sprite->GetHeight()} * scale;
}

void Image::Paint(Painter& painter, const Rect& whole)
{
    Rect rect = whole;
    const Color color = GetColor();
    const auto& sprite = GetSprite();
    // The divisions by width and height below rely on this check.
    if (rect.width <= 0 || rect.height <= 0 || color.a <= 0 || _fillAmount <= 0)
        return;
    Vector2 uvMin{0, 0}, uvMax{1, 1};
    if (sprite != nullptr)
    {
        uvMin = sprite->uvMin;
        uvMax = sprite->uvMax;
        if (_preserveAspect && sprite->GetHeight() > 0)
        {
            // The largest rectangle of the sprite's proportions, centred: a square sprite in 200
            // by 100 becomes 100 by 100, moved 50 to the right.
            const float aspect = sprite->GetWidth() / sprite->GetHeight();
            const Vector2 size{std::min(rect.width, rect.height * aspect), std::min(rect.height, rect.width / aspect)};
            rect = {rect.x + (rect.width - size.x) / 2, rect.y + (rect.height - size.y) / 2, size.x, size.y};
        }
    }
    if (_isCropped && sprite != nullptr && sprite->GetWidth() > 0 && sprite->GetHeight() > 0)
    {
        // The sprite's proportion divided by the rectangle's. A sprite of 2 to 1 in a square gives
        // 2, so a quarter of its width is cut off on each side and nothing of its height.
        const float wide = sprite->GetWidth() / sprite->GetHeight() * rect.height / rect.width;
        const Vector2 cut = (uvMax - uvMin) * 0.5f * Vector2{1 - std::min(1 / wide, 1.0f), 1 - std::min(wide, 1.0f)};
        uvMin += cut;
        uvMax = uvMax - cut;
    }
    // A full pie is an ordinary picture and takes the usual way, borders included.
    if (_fill == Fill::Radial && _fillAmount < 1)
        return PaintPie(painter, rect, uvMin, uvMax);
    const bool hasBorder = sprite != nullptr && HasBorder(*sprite);
    // Without a border the texture is cut along with the rectangle, so the picture is uncovered
    // and not squeezed. With one it stays whole, and PaintNineParts keeps both ends.
    if (_fill == Fill::Horizontal)
    {
        rect.width *= _fillAmount;
        uvMax.x = hasBorder ? uvMax.x : Lerp(uvMin.x, uvMax.x, _fillAmount);
    }
    if (_fill == Fill::Vertical)
    {
        rect.height *= _fillAmount;
        // Texture coordinates run downwards, so the lower edge is uvMax.y: at 0.25 the lowest
        // quarter remains.
        uvMin.y = hasBorder ? uvMin.y : Lerp(uvMax.y, uvMin.y, _fillAmount);
    }
    if (hasBorder)
        return PaintNineParts(painter, rect, uvMin, uvMax);
    painter.Quad(rect, uvMin, uvMax, color, sprite == nullptr ? nullptr : sprite->texture);
}

void Image::PaintPie(Painter& painter, const Rect& rect, Vector2 uvMin, Vector2 uvMax) const
{
    // Corners and the ends of the arc are the only points that matter: all edges are straight.
    const auto& sprite = GetSprite();
    const std::shared_ptr<const Texture> texture = sprite == nullptr ? nullptr : sprite->texture;
    // The direction at that part of the turn, lengthened to the edge of a square from -0.5 to 0.5:
    // 0.125 gives the upper right corner.
    const auto edge = [&](float part)
    {
        const float angle = part * 6.2831853f;
        const Vector2 way{std::sin(angle), std::cos(angle)};
        return way / std::max(std::abs(way.x), std::abs(way.y)) * 0.5f;
    };
    const auto point = [&](Vector2 way) { return rect.GetCenter() + way * rect.GetSize(); };
    const auto uv = [&](Vector2 way) { return uvMin + (uvMax - uvMin) * Vector2{0.5f + way.x, 0.5f - way.y}; };
    // The turn starts and ends in the middle of the upper edge; the values between are the four
    // corners. An amount of 0.5 makes three triangles, the last from 0.375 to 0.5.
    const float corners[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    for (int i = 0; i < 5 && corners[i] < _fillAmount; ++i)
    {
        const Vector2 a = edge(corners[i]), b = edge(std::min(_fillAmount, corners[i + 1]));
        painter.Triangle({point({}), point(a), point(b)}, {uv({}), uv(a), uv(b)}, GetColor(), texture);
    }
}

void Image::PaintNineParts(Painter& painter, const Rect& rect, Vector2 uvMin, Vector2 uvMax) const
{
    // Corners keep their size, edges and middle are stretched.
    const Sprite& sprite = *GetSprite();
    const std::shared_ptr<const Texture> texture = sprite.texture;
    const float* border = sprite.border;
    // Borders run left, bottom, right, top. When two don't fit side by side, all shrink: 30 and 30
    // in a width of 40 allow at most two thirds, which leaves no middle, and the empty parts are
    // skipped below.
    const float shrink = std::min({painter.pixelsPerUnit / std::max(1.0f, sprite.pixelsPerUnit),
        rect.width / std::max(1.0f, border[0] + border[2]), rect.height / std::max(1.0f, border[1] + border[3])});
    const float xs[] = {0, border[0] * shrink, rect.width - border[2] * shrink, rect.width};
    const float ys[] = {0, border[1] * shrink, rect.height - border[3] * shrink, rect.height};
    const float width = float(texture->width), height = float(texture->height);
    // Borders are pixels of the whole texture, which may hold more than this sprite, so its size
    // divides them.
    const float us[] = {uvMin.x, uvMin.x + border[0] / width, uvMax.x - border[2] / width, uvMax.x};
    const float vs[] = {uvMax.y, uvMax.y - border[1] / height, uvMin.y + border[3] / height, uvMin.y};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x)
            if (xs[x + 1] > xs[x] && ys[y + 1] > ys[y])
                painter.Quad({rect.x + xs[x], rect.y + ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]}, {us[x], vs[y + 1]},
                    {us[x + 1], vs[y]}, GetColor(), texture);
}

void RawImage::SetTexture(std::shared_ptr<const Texture> texture) { _texture = std::move(texture), ChangePicture(); }
void RawImage::ShowCamera(Ref<Camera> camera) { _camera = std::move(camera), ChangePicture(); }

void RawImage::Paint(Painter& painter, const Rect& rect)
{
    // A camera replaces the texture on each painting, so one given to SetTexture lasts only
    // without a camera. The target is made anew when the element's size in pixels changes.
    if (_camera)
    {
        const int width = std::max(1, int(std::round(rect.width * painter.restScale)));
        const int height = std::max(1, int(std::round(rect.height * painter.restScale)));
        if (_camera->target == nullptr || _camera->target->width != width || _camera->target->height != height)
        {
            _camera->target = std::make_shared<Texture>();
            _camera->target->width = width;
            _camera->target->height = height;
            _camera->target->isTarget = true;
        }
        _texture = _camera->target;
    }
    painter.Quad(rect, {0, 0}, {1, 1}, GetColor(), _texture);
}
