/*
 * Collects vertices, indices and commands for a DrawList, turning an element's units into the
 * picture's pixels. Stand sets the mapping and Clip narrows the visible area, so both have to
 * precede the shapes they are meant for. Each shape goes through Begin, which continues the last
 * command or opens a new one, and then adds its indices to that command's count.
 */
#include "engine/ui/Painter.h"

#include "engine/scene/Transform.h"

// Maps the origin and one step along each axis; ToPixels combines these three for every other
// point.
void Painter::Stand(const Transform& transform, const Transform* canvas)
{
    const auto place = [&](float x, float y) -> Vector2
    {
        Vector3 point = transform.TransformPoint({x, y, 0});
        if (canvas != nullptr)
            point = canvas->InverseTransformPoint(point);
        return {point.x, point.y};
    };
    _origin = place(0, 0);
    // Subtracting two far away points would round the axes, and IsUpright compares them for
    // equality.
    if (canvas == nullptr && transform.GetRotation() == Quaternion()) // exactly, without rounding
    {
        _right = {transform.GetScale().x, 0};
        _up = {0, transform.GetScale().y};
        return;
    }
    _right = place(1, 0) - _origin;
    _up = place(0, 1) - _origin;
}

// Only ever narrows the area, kept as left, bottom, right, top. Min and max sort the corners, as a
// negative scale swaps them.
void Painter::Clip(const Rect& rect)
{
    const Vector2 a = ToPixels({rect.x, rect.y}), b = ToPixels({rect.x + rect.width, rect.y + rect.height});
    _clip[0] = std::max(_clip[0], std::min(a.x, b.x));
    _clip[1] = std::max(_clip[1], std::min(a.y, b.y));
    _clip[2] = std::min(_clip[2], std::max(a.x, b.x));
    _clip[3] = std::min(_clip[3], std::max(a.y, b.y));
}

// Only the last command can be continued, since joining an earlier one would change the order of
// painting.
void Painter::Begin(const std::shared_ptr<const Texture>& texture)
{
    static const std::shared_ptr<Material> none;
    const auto& wanted = material == nullptr ? none : *material;
    if (!_list->commands.empty())
        if (const auto& last = _list->commands.back();
            last.texture == texture && last.material == wanted && std::equal(_clip, _clip + 4, last.clip))
            return;
    DrawList::Command& command = _list->commands.emplace_back();
    command.texture = texture;
    command.material = wanted;
    std::copy_n(_clip, 4, command.clip);
    command.firstIndex = std::uint32_t(_list->indices.size());
}

// Corners run from the lower left over the upper left and upper right to the lower right; uvMin
// belongs to the upper left one.
void Painter::Add(const Vector2 (&points)[4], Vector2 uvMin, Vector2 uvMax, const Color& color,
    const std::shared_ptr<const Texture>& texture)
{
    const auto [left, right] = std::minmax({points[0].x, points[1].x, points[2].x, points[3].x});
    const auto [bottom, top] = std::minmax({points[0].y, points[1].y, points[2].y, points[3].y});
    // Tested before Begin, so that a quad outside doesn't open a command.
    if (right <= _clip[0] || left >= _clip[2] || top <= _clip[1] || bottom >= _clip[3])
        return;
    Begin(texture);
    const auto first = std::uint32_t(_list->vertices.size());
    const Color blended = Blend(color);
    _list->vertices.push_back({points[0], {uvMin.x, uvMax.y}, blended});
    _list->vertices.push_back({points[1], uvMin, blended});
    _list->vertices.push_back({points[2], {uvMax.x, uvMin.y}, blended});
    _list->vertices.push_back({points[3], uvMax, blended});
    // Two triangles share the diagonal: with 8 vertices before, the indices are 8, 9, 10 and 8,
    // 10, 11.
    for (const unsigned index : {0, 1, 2, 0, 2, 3})
        _list->indices.push_back(first + index);
    _list->commands.back().indexCount += 6;
}

void Painter::Quad(
    const Rect& r, Vector2 uvMin, Vector2 uvMax, const Color& color, const std::shared_ptr<const Texture>& texture)
{
    Add({ToPixels({r.x, r.y}), ToPixels({r.x, r.y + r.height}), ToPixels({r.x + r.width, r.y + r.height}),
            ToPixels({r.x + r.width, r.y})},
        uvMin, uvMax, color, texture);
}

void Painter::SharpQuad(Vector2 at, const Rect& r, Vector2 uvMin, Vector2 uvMax, const Color& color,
    const std::shared_ptr<const Texture>& texture)
{
    const Vector2 start = ToPixels(at);
    // Only the starting point is rounded: 10.4 with an r.x of 3 gives 13.
    const float x = std::round(start.x) + r.x, y = std::round(start.y) + r.y;
    Add({{x, y}, {x, y + r.height}, {x + r.width, y + r.height}, {x + r.width, y}}, uvMin, uvMax, color, texture);
}

void Painter::Triangle(const Vector2 (&points)[3], const Vector2 (&uvs)[3], const Color& color,
    const std::shared_ptr<const Texture>& texture)
{
    // Triangles aren't tested against the clip area here; the command carries it along.
    Begin(texture);
    const auto first = std::uint32_t(_list->vertices.size());
    for (int i = 0; i < 3; ++i)
    {
        _list->vertices.push_back({ToPixels(points[i]), uvs[i], Blend(color)});
        _list->indices.push_back(first + std::uint32_t(i));
    }
    _list->commands.back().indexCount += 3;
}
