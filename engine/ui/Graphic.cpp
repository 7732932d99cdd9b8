#include "engine/ui/Graphic.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Style.h"

REGISTER_COMPONENT(Image)
REGISTER_COMPONENT(RawImage)

Vector2 Painter::ToPixels(Vector2 point) const
{
    const Vector3 world = transform.TransformPoint({point.x, point.y, 0});
    const Vector3 pixels = toPixels.Point(world);
    return {pixels.x, pixels.y};
}

void Painter::Begin(const std::shared_ptr<const Texture>& texture)
{
    if (!list.commands.empty())
        if (const auto& last = list.commands.back();
            last.texture == texture && std::equal(clip, clip + 4, last.clip) && last.material == nullptr)
            return;
    DrawList::Command command;
    command.texture = texture;
    std::copy_n(clip, 4, command.clip);
    command.firstIndex = std::uint32_t(list.indices.size());
    list.commands.push_back(std::move(command));
}

void Painter::Triangle(const Vector2 (&points)[3], const Vector2 (&uvs)[3], const Color& color,
    const std::shared_ptr<const Texture>& texture)
{
    Begin(texture);
    const auto first = std::uint32_t(list.vertices.size());
    for (int i = 0; i < 3; ++i)
    {
        list.vertices.push_back({ToPixels(points[i]), uvs[i], {color.r, color.g, color.b, color.a * alpha}});
        list.indices.push_back(first + std::uint32_t(i));
    }
    list.commands.back().indexCount += 3;
}

void Painter::Quad(const Rect& rect, Vector2 uvMin, Vector2 uvMax, const Color& color,
    const std::shared_ptr<const Texture>& texture, float slant)
{
    if (rect.width == 0 || rect.height == 0)
        return;
    Begin(texture);
    const auto first = std::uint32_t(list.vertices.size());
    const Color faded{color.r, color.g, color.b, color.a * alpha};
    list.vertices.push_back({ToPixels({rect.x, rect.y}), {uvMin.x, uvMax.y}, faded});
    list.vertices.push_back({ToPixels({rect.x + slant, rect.y + rect.height}), {uvMin.x, uvMin.y}, faded});
    list.vertices.push_back({ToPixels({rect.x + rect.width + slant, rect.y + rect.height}), {uvMax.x, uvMin.y}, faded});
    list.vertices.push_back({ToPixels({rect.x + rect.width, rect.y}), {uvMax.x, uvMax.y}, faded});
    for (const unsigned index : {0, 1, 2, 0, 2, 3})
        list.indices.push_back(first + index);
    list.commands.back().indexCount += 6;
}

void Graphic::Changed(bool alsoLayout) const
{
    auto* canvas = GetObject().FindInParents<Canvas>();
    if (canvas == nullptr)
        return;
    alsoLayout ? canvas->MarkLayoutChanged() : canvas->MarkPictureChanged();
}

RectTransform& Graphic::GetRectTransform() const { return *GetObject().Find<RectTransform>(); }

void Graphic::SetColor(const Color& color)
{
    if (!(std::exchange(_color, color) == color))
        Changed();
}

void Image::OnWake()
{
    if (const Style::Look* look = Style::Find(_style))
    {
        if (_sprite == nullptr)
            _sprite = look->sprite;
        if (_color == Color())
            _color = look->color;
    }
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite) { _sprite = std::move(sprite), Changed(); }
void Image::SetFillAmount(float amount)
{
    if (std::exchange(_fillAmount, Clamp01(amount)) != amount)
        Changed();
}
void Image::SetFill(Fill fill) { _fill = fill, Changed(); }

Vector2 Image::GetPreferredSize() const
{
    return _sprite == nullptr ? Vector2() : Vector2{_sprite->GetWidth(), _sprite->GetHeight()};
}

void Image::Paint(Painter& painter, const Rect& whole)
{
    Rect rect = whole;
    const std::shared_ptr<const Texture> texture = _sprite == nullptr ? nullptr : _sprite->texture;
    Vector2 uvMin{0, 0}, uvMax{1, 1};
    if (_sprite != nullptr)
    {
        uvMin = _sprite->uvMin;
        uvMax = _sprite->uvMax;
        if (_preserveAspect && _sprite->GetHeight() > 0)
        {
            const float aspect = _sprite->GetWidth() / _sprite->GetHeight();
            const Vector2 size = rect.width / rect.height > aspect ? Vector2{rect.height * aspect, rect.height}
                                                                   : Vector2{rect.width, rect.width / aspect};
            rect = {rect.x + (rect.width - size.x) / 2, rect.y + (rect.height - size.y) / 2, size.x, size.y};
        }
    }
    if (_fill == Fill::Radial && _fillAmount < 1)
    {
        // A pie, clockwise from above, in slices of the rectangle.
        constexpr int slices = 40;
        const Vector2 center{rect.x + rect.width / 2, rect.y + rect.height / 2};
        const auto edge = [&](float part)
        {
            const float angle = part * 6.2831853f;
            Vector2 way{std::sin(angle), std::cos(angle)};
            way = way / std::max(std::abs(way.x), std::abs(way.y));
            return Vector2{way.x * rect.width / 2, way.y * rect.height / 2};
        };
        const auto uvOf = [&](Vector2 way)
        {
            return Vector2{uvMin.x + (uvMax.x - uvMin.x) * (0.5f + way.x / rect.width),
                uvMin.y + (uvMax.y - uvMin.y) * (0.5f - way.y / rect.height)};
        };
        for (int i = 0; i < slices && float(i) / slices < _fillAmount; ++i)
        {
            const Vector2 a = edge(float(i) / slices), b = edge(std::min(_fillAmount, float(i + 1) / slices));
            painter.Triangle({center, center + a, center + b}, {uvOf({}), uvOf(a), uvOf(b)}, _color, texture);
        }
        return;
    }
    if (_fill == Fill::Horizontal)
    {
        rect.width *= _fillAmount;
        uvMax.x = uvMin.x + (uvMax.x - uvMin.x) * _fillAmount;
    }
    if (_fill == Fill::Vertical)
    {
        rect.height *= _fillAmount;
        uvMin.y = uvMax.y - (uvMax.y - uvMin.y) * _fillAmount;
    }
    const bool hasBorder = _sprite != nullptr && texture != nullptr
        && (_sprite->border[0] > 0 || _sprite->border[1] > 0 || _sprite->border[2] > 0 || _sprite->border[3] > 0);
    if (!hasBorder)
        return painter.Quad(rect, uvMin, uvMax, _color, texture);
    // Nine parts: corners keep their size, edges and middle are stretched.
    const float* border = _sprite->border;
    const float shrink = std::min({1.0f, rect.width / std::max(1.0f, border[0] + border[2]),
        rect.height / std::max(1.0f, border[1] + border[3])});
    const float xs[] = {0, border[0] * shrink, rect.width - border[2] * shrink, rect.width};
    const float ys[] = {0, border[1] * shrink, rect.height - border[3] * shrink, rect.height};
    const float width = float(texture->width), height = float(texture->height);
    const float us[] = {uvMin.x, uvMin.x + border[0] / width, uvMax.x - border[2] / width, uvMax.x};
    const float vs[] = {uvMax.y, uvMax.y - border[1] / height, uvMin.y + border[3] / height, uvMin.y};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x)
            painter.Quad({rect.x + xs[x], rect.y + ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]}, {us[x], vs[y + 1]},
                {us[x + 1], vs[y]}, _color, texture);
}

void RawImage::SetTexture(std::shared_ptr<const Texture> texture) { _texture = std::move(texture), Changed(); }
void RawImage::Paint(Painter& painter, const Rect& rect)
{
    painter.Quad(rect, {0, _isUpsideDown ? 1.0f : 0}, {1, _isUpsideDown ? 0 : 1.0f}, _color, _texture);
}
