#include "engine/render/VectorPicture.h"

#include "engine/render/MeshPicture.h"
#include "engine/render/Parallel.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(Sprite, "sprites")

namespace
{
    float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }

    Vector2 Turned(Vector2 p, float degrees)
    {
        const float sine = std::sin(degrees / degreesPerRadian), cosine = std::cos(degrees / degreesPerRadian);
        return {p.x * cosine - p.y * sine, p.x * sine + p.y * cosine};
    }

    // Through all the points, without corners.
    std::vector<Vector2> Curve(const std::vector<Vector2>& points, bool isClosed)
    {
        const auto count = int(points.size());
        if (count < 3)
            return points;
        const auto at
            = [&](int i) { return points[std::size_t(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))]; };
        std::vector<Vector2> curve;
        constexpr int steps = 8;
        for (int i = 0; i < (isClosed ? count : count - 1); ++i)
            for (int step = 0; step < steps; ++step)
            {
                const float t = float(step) / steps;
                const Vector2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
                curve.push_back((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t)
                                    + (b * 3 - a - c * 3 + d) * (t * t * t))
                    * 0.5f);
            }
        if (!isClosed)
            curve.push_back(points.back());
        return curve;
    }

    // What a shape is made of, ready to measure from.
    class Outline
    {
    public:
        Outline(const VectorShape& shape, float blur)
            : _shape(shape)
            , _isOpen(shape.shape == VectorShape::Kind::Line || shape.shape == VectorShape::Kind::Arc)
        {
            using Kind = VectorShape::Kind;
            if (shape.shape == Kind::Polygon || shape.shape == Kind::Line)
            {
                _points = shape.curved ? Curve(shape.points, !_isOpen) : shape.points;
                for (Vector2& point : _points)
                    point = Turned(point - shape.center, shape.rotation) + shape.center;
            }
            else if (shape.shape == Kind::Arc)
            {
                const int steps = std::max(4, int(std::abs(shape.to - shape.from) / 6));
                for (int i = 0; i <= steps; ++i)
                    _points.push_back(shape.center
                        + Turned({shape.radius, 0},
                            shape.rotation + shape.from + (shape.to - shape.from) * float(i) / float(steps)));
            }
            else if (shape.shape == Kind::Star)
                for (int i = 0; i < shape.tips * 2; ++i)
                    _points.push_back(shape.center
                        + Turned({0, shape.radius * (i % 2 == 0 ? 1 : shape.inner)},
                            shape.rotation + 180.0f * float(i) / float(shape.tips)));
            const std::size_t count = _points.size();
            for (std::size_t i = _isOpen ? 1 : 0; i < count; ++i)
            {
                const Vector2 from = _points[(i + count - 1) % count], to = _points[i], way = to - from;
                _edges.push_back({from, to, way, Dot(way, way)});
            }
            const float reach = shape.width / 2 + blur; // beyond it nothing of the shape shows
            for (const Vector2& point : _points)
            {
                _low = {std::min(_low.x, point.x - reach), std::min(_low.y, point.y - reach)};
                _high = {std::max(_high.x, point.x + reach), std::max(_high.y, point.y + reach)};
            }
        }

        // Negative inside. Open shapes are as thick as their width.
        float Distance(Vector2 p) const
        {
            if (_shape.shape == VectorShape::Kind::Circle)
                return (p - _shape.center).Length() - _shape.radius;
            if (_shape.shape == VectorShape::Kind::Box)
            {
                const Vector2 local = Turned(p - _shape.center, -_shape.rotation);
                const float x = std::abs(local.x) - _shape.size.x / 2 + _shape.radius;
                const float y = std::abs(local.y) - _shape.size.y / 2 + _shape.radius;
                return Vector2{std::max(x, 0.0f), std::max(y, 0.0f)}.Length() + std::min(std::max(x, y), 0.0f)
                    - _shape.radius;
            }
            if (p.x < _low.x || p.x > _high.x || p.y < _low.y || p.y > _high.y)
                return 1e6f;
            float nearest = 1e12f; // squared
            bool isInside = false;
            for (const auto& [a, b, way, length] : _edges)
            {
                const Vector2 away = p - a - way * (length > 0 ? Clamp01(Dot(p - a, way) / length) : 0);
                nearest = std::min(nearest, Dot(away, away));
                if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x))
                    isInside = !isInside;
            }
            nearest = std::sqrt(nearest);
            return _isOpen ? nearest - _shape.width / 2 : isInside ? -nearest : nearest;
        }
        bool IsOpen() const { return _isOpen; }

    private:
        const VectorShape& _shape;
        struct Edge
        {
            Vector2 from, to, way;
            float length; // squared
        };
        std::vector<Vector2> _points;
        std::vector<Edge> _edges;
        Vector2 _low{1e6f, 1e6f}, _high{-1e6f, -1e6f};
        bool _isOpen;
    };

    void Blend(std::uint8_t* to, const Color& color, float amount)
    {
        const float alpha = color.a * amount, old = float(to[3]) / 255, sum = alpha + old * (1 - alpha);
        if (alpha <= 0 || sum <= 0)
            return;
        const float parts[] = {color.r, color.g, color.b};
        for (int i = 0; i < 3; ++i)
            to[i]
                = std::uint8_t(Clamp01((parts[i] * alpha + float(to[i]) / 255 * old * (1 - alpha)) / sum) * 255 + 0.5f);
        to[3] = std::uint8_t(Clamp01(sum) * 255 + 0.5f);
    }
}

void Paint(const VectorShape& shape, int width, int height, std::vector<std::uint8_t>& pixels)
{
    const float unit = 100.0f / float(height); // per pixel
    const float blur = std::max(shape.soft, unit);
    const Outline outline(shape, blur);
    const Vector2 middle{50.0f * float(width) / float(height), 50};
    const auto distance = [&](Vector2 p)
    {
        float nearest = 1e6f;
        for (int i = 0; i < std::clamp(shape.repeat, 1, 64); ++i)
        {
            const Vector2 q = i == 0 ? p : Turned(p - middle, 360.0f * float(i) / float(shape.repeat)) + middle;
            nearest = std::min(nearest, outline.Distance(q));
            if (shape.mirror)
                nearest = std::min(nearest, outline.Distance({2 * middle.x - q.x, q.y}));
        }
        return nearest;
    };
    InParallel(height,
        [&](int y)
        {
            for (int x = 0; x < width; ++x)
            {
                const Vector2 p{(float(x) + 0.5f) * unit, 100 - (float(y) + 0.5f) * unit};
                const float away = distance(p);
                std::uint8_t* to = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
                const float inside = Clamp01(0.5f - away / blur);
                if (shape.cut)
                {
                    to[3] = std::uint8_t(float(to[3]) * (1 - inside));
                    continue;
                }
                const auto& body = outline.IsOpen() && !shape.fill ? shape.stroke : shape.fill;
                if (body)
                    Blend(to, shape.fillBelow ? Lerp(*shape.fillBelow, *body, p.y / 100) : *body, inside);
                if (shape.stroke && !outline.IsOpen())
                    Blend(to, *shape.stroke, Clamp01(0.5f - (std::abs(away) - shape.width / 2) / blur));
            }
        });
}

namespace
{
    struct SpriteFile
    {
        std::vector<int> size{128, 128};
        std::string mesh; // painted first
        Vector3 rotation{-20, 30, 0}; // of the mesh
        std::vector<VectorShape> shapes;
        std::vector<float> border{0, 0, 0, 0};
        Vector2 pivot{0.5f, 0.5f};
        float pixelsPerUnit = 100;
    };
    BOOST_DESCRIBE_STRUCT(SpriteFile, (), (size, mesh, rotation, shapes, border, pivot, pixelsPerUnit))
}

void Sprite::Read(const JsonIn& in)
{
    SpriteFile file;
    Records::Read(in, file);
    if (file.size.size() != 2 || std::min(file.size[0], file.size[1]) < 1
        || std::max(file.size[0], file.size[1]) > 2048)
        return in.Report("wants a size of two numbers from 1 to 2048");
    if (in.reading->isStrict && !file.mesh.empty() && Assets::Load<Mesh>(file.mesh) == nullptr)
        in.Report("finds no mesh \"" + file.mesh + "\"");
    pivot = file.pivot;
    pixelsPerUnit = file.pixelsPerUnit;
    if (file.border.size() == 4)
        std::copy(file.border.begin(), file.border.end(), border);
    _paint = [file](int width, int height, std::vector<std::uint8_t>& pixels)
    {
        if (const auto mesh = file.mesh.empty() ? nullptr : Assets::Load<Mesh>(file.mesh))
            PaintMesh(*mesh, file.rotation, width, height, pixels);
        for (const VectorShape& shape : file.shapes)
            ::Paint(shape, width, height, pixels);
        // Where nothing is, the colour of the neighbours: blended edges stay clean.
        std::uint8_t last[3] = {255, 255, 255};
        for (std::size_t i = 0; i < pixels.size(); i += 4)
            pixels[i + 3] > 0 ? std::copy_n(&pixels[i], 3, last) : std::copy_n(last, 3, &pixels[i]);
    };
    Paint(file.size[0], file.size[1]);
}

void Sprite::Paint(int width, int height)
{
    texture = std::make_shared<Texture>();
    texture->width = width;
    texture->height = height;
    texture->paint
        = [paint = _paint, width, height](std::vector<std::uint8_t>& pixels) { paint(width, height, pixels); };
}

std::shared_ptr<Sprite> Sprite::GetFiner(int times) const
{
    auto finer = std::make_shared<Sprite>();
    finer->_paint = _paint;
    finer->pivot = pivot;
    finer->pixelsPerUnit = pixelsPerUnit * float(times);
    std::transform(border, border + 4, finer->border, [times](float side) { return side * float(times); });
    finer->Paint(texture->width * times, texture->height * times);
    return finer;
}
