/*
 * Makes triangles out of described shapes. MeshBuilder::Add repeats and mirrors a shape, and
 * AddOnce builds each copy, either from another mesh or through a Surface that AddShape fills. The
 * shape functions mostly think in a unit box from -0.5 to 0.5, and Surface brings that to size,
 * sets the texture places and decides which way triangles face. Finally the vertices are moved
 * into the mesh, and the indices go to the part of their material.
 */
#include "engine/render/MeshShapes.h"

namespace
{
    constexpr float pi = 3.14159265f;
    constexpr float smoothCosine = 0.75f; // two faces that meet at less than 41 degrees look like one round surface

    Vector3 AxisVector(int axis) { return {axis == 0 ? 1.0f : 0, axis == 1 ? 1.0f : 0, axis == 2 ? 1.0f : 0}; }

    // Triangles of one shape, in a box of the given size around the origin.
    class Surface
    {
    public:
        Surface(const MeshShape& shape)
            : _size(shape.size)
            , _fit(shape.fit)
        {
        }

        std::vector<MeshVertex> vertices;
        std::vector<std::uint32_t> indices;

        // Which way round doesn't matter: a triangle faces where its normals point.
        void Triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c)
        {
            const Vector3 across
                = Cross(vertices[b].position - vertices[a].position, vertices[c].position - vertices[a].position);
            // Triangles without area are dropped. Shapes rely on this where corners fall together,
            // as at the tip of a cone, where half of each quad vanishes.
            if (across.SquaredLength() < 1e-14f)
                return;
            // Only the direction of the sum matters, so it needn't be normalized.
            const Vector3 normal = vertices[a].normal + vertices[b].normal + vertices[c].normal;
            // With x to the right, y up and z ahead, the cross product of a counter-clockwise
            // triangle points away from the viewer, so it has to point against the normals.
            // Flatten builds on this order.
            if (Dot(across, normal) > 0)
                std::swap(b, c);
            indices.insert(indices.end(), {a, b, c});
        }

        // The corners go round the edge; in crosswise order the two triangles would overlap.
        void Quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d)
        {
            Triangle(a, b, c);
            Triangle(a, c, d);
        }

        // A flat convex face of the unit box; without a normal it faces away from the middle.
        void Face(const std::vector<Vector3>& corners, Vector3 normal = {})
        {
            const auto first = std::uint32_t(vertices.size());
            Vector3 middle;
            for (const Vector3& corner : corners)
                middle += corner * _size / float(corners.size());
            // "Away from the middle" needs a plane that misses the origin. On a plane through it
            // the product below is 0, and the order of the first three corners decides.
            if (normal == Vector3::zero)
            {
                normal = Cross((corners[1] - corners[0]) * _size, (corners[2] - corners[0]) * _size).Normalized();
                if (Dot(normal, middle) < 0)
                    normal = -normal;
            }
            for (const Vector3& corner : corners)
                Add(corner, normal);
            // A fan from the first corner, which is why the face must be convex.
            for (std::uint32_t i = 2; i < corners.size(); ++i)
                Triangle(first, first + i - 1, first + i);
        }

        // One vertex, textured along the two axes that its face lies in.
        void Add(const Vector3& unit, const Vector3& normal)
        {
            const Vector3 flat{std::abs(normal.x), std::abs(normal.y), std::abs(normal.z)};
            // Picks the axis that the face looks along most. The limit is just above 0.707, so a
            // slope of 45 degrees still counts as a wall: the normal (0, 0.707, -0.707) gives z,
            // textured along x and y.
            const int faces = flat.y > 0.72f ? 1 : flat.x > flat.z ? 0 : 2;
            const int up = faces == 1 ? 2 : 1;
            // Points to the right for someone looking at the face from outside, so that pictures
            // and writing aren't mirrored: for a normal of -z it is +x, for +z it is -x.
            const Vector3 side = Cross(AxisVector(up), AxisVector(faces) * (normal[faces] > 0 ? -1.0f : 1.0f));
            const int right = faces == 0 ? 2 : 0;
            MeshVertex vertex{unit * _size, normal, {}, {}, std::uint8_t(right), std::uint8_t(up)};
            // From 0 to 1 over the unit box, beginning at the upper left: on the front face the
            // corner (-0.5, 0.5) gets (0, 0). Measure turns this into metres.
            vertex.uv = {unit[right] * side[right] + 0.5f, 0.5f - unit[up]};
            Measure(vertex, _size[right], _size[up]);
        }

        // Every triangle gets corners of its own that point its way.
        void Flatten()
        {
            // Shared corners have to be split because a vertex holds just one normal. Texture
            // places and axes stay those of the old corners. Must run after the triangles are
            // complete, as their order gives the direction.
            std::vector<MeshVertex> flat;
            for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            {
                const MeshVertex corners[] = {vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]};
                const Vector3 normal
                    = Cross(corners[2].position - corners[0].position, corners[1].position - corners[0].position)
                          .Normalized();
                for (std::uint32_t k = 0; k < 3; ++k)
                {
                    flat.push_back(corners[k]);
                    flat.back().normal = normal;
                    indices[i + k] = std::uint32_t(flat.size() - 1);
                }
            }
            vertices = std::move(flat);
        }

        // Appends the vertex, with its texture place in metres: on a face 2 wide, u goes from 0 to
        // 2. A fitted shape keeps 0 to 1 and names no axis, so the object's scale doesn't stretch
        // its texture either.
        void Measure(MeshVertex& vertex, float width, float height)
        {
            if (_fit)
                vertex.uAxis = vertex.vAxis = 3;
            else
                vertex.uv = {vertex.uv.x * width, vertex.uv.y * height};
            vertices.push_back(vertex);
        }

        // The profile (distance from the upright axis, height) turned about that axis.
        void Turn(const std::vector<Vector2>& profile, int segments, float smoothFrom = smoothCosine)
        {
            // The direction of the profile turned a quarter clockwise. It points outwards when the
            // profile runs from the bottom to the top: a wall going up, (0, 1), gives (1, 0). Two
            // equal points in a row would have no direction.
            const auto normalOf = [&](std::size_t i) -> Vector2
            {
                const Vector2 way = profile[i + 1] - profile[i];
                return Vector2{way.y, -way.x}.Normalized();
            };
            // About the length round the shape, in whole metres and at least 1, so that a texture
            // repeating once per metre meets itself at the seam. A diameter of 1 gives 3 instead
            // of 3.14.
            const float around = std::max(1.0f, std::round(pi * (_size.x + _size.z) / 2));
            for (std::size_t i = 0; i + 1 < profile.size(); ++i)
            {
                const Vector2 normal = normalOf(i);
                // Each stretch of the profile has two rings of its own, lower and upper. If the
                // neighbour's direction is close enough, both take the same average normal and the
                // edge looks round; otherwise it stays sharp. A cylinder's wall (1, 0) and lid (0,
                // 1) have the product 0, well below 0.75. The angles are those of the unit
                // profile, before the size stretches it.
                Vector2 ends[2] = {normal, normal};
                const auto blend = [&](Vector2& end, std::size_t neighbour)
                {
                    const Vector2 other = normalOf(neighbour);
                    if (other.x * normal.x + other.y * normal.y > smoothFrom)
                        end = (normal + other).Normalized();
                };
                if (i > 0)
                    blend(ends[0], i - 1);
                if (i + 2 < profile.size())
                    blend(ends[1], i + 1);
                // Within about 6 degrees of level: such a stretch is a lid and gets its texture
                // laid on flat, not wrapped round.
                const bool isFlat = std::abs(normal.x) < 0.1f;
                const auto first = std::uint32_t(vertices.size());
                // One column more than there are segments: the last lies on the first, but needs
                // the other end of the texture.
                for (int step = 0; step <= segments; ++step)
                    for (int end = 0; end < 2; ++end)
                    {
                        const float angle = 2 * pi * float(step) / float(segments);
                        const float cosine = std::cos(angle), sine = std::sin(angle);
                        const Vector2 point = profile[i + std::size_t(end)], slope = ends[end];
                        const Vector3 unit{point.x * cosine, point.y, point.x * sine};
                        // A squeezed round shape leans its normals the other way.
                        const Vector3 lean{slope.x * cosine * _size.y * _size.z, slope.y * _size.x * _size.z,
                            slope.x * sine * _size.x * _size.y};
                        // The lean is the normal divided by the size along each axis, multiplied
                        // by all three sizes so that nothing is divided. At a size of (2, 1, 1),
                        // equal parts of x and y become 1 to 2: the wider shape faces more
                        // upwards.
                        if (isFlat)
                        {
                            Add(unit, lean.Normalized());
                            continue;
                        }
                        MeshVertex vertex{unit * _size, lean.Normalized(),
                            {1 - float(step) / float(segments), 0.5f - point.y}, {}, 0, 1};
                        Measure(vertex, around, _size.y);
                    }
                for (int step = 0; step < segments; ++step)
                {
                    // Even vertices are the lower ring, odd ones the upper, so a + 2 and a + 3
                    // belong to the next step.
                    const std::uint32_t a = first + std::uint32_t(step) * 2;
                    Quad(a, a + 1, a + 3, a + 2);
                }
            }
        }

    private:
        Vector3 _size;
        bool _fit;
    };

    // The upper end is top times as wide as the lower one: 0.5 puts an upper corner at (0.25, 0.5,
    // 0.25). At 0 the lid has no area and is left out.
    void AddBox(Surface& surface, float top)
    {
        const auto corner = [&](int x, int y, int z)
        {
            const float width = y > 0 ? top : 1;
            return Vector3{float(x) * width, float(y), float(z) * width} * 0.5f;
        };
        for (const int side : {-1, 1})
        {
            surface.Face({corner(side, -1, -1), corner(side, 1, -1), corner(side, 1, 1), corner(side, -1, 1)});
            surface.Face({corner(-1, -1, side), corner(-1, 1, side), corner(1, 1, side), corner(1, -1, side)});
            if (side < 0 || top > 0)
                surface.Face({corner(-1, side, -1), corner(-1, side, 1), corner(1, side, 1), corner(1, side, -1)});
        }
    }

    // Each side is a grid of 4 by 4 points on the sharp box, and each point is then drawn in to
    // lie one radius from an inner core. Neighbouring sides start from the same points along their
    // common edge, so no gap opens.
    void AddRoundedBox(Surface& surface, const Vector3& size, float radius)
    {
        // No more than half the smallest size, or the core would turn inside out.
        const float edge = std::min({radius, size.x / 2, size.y / 2, size.z / 2});
        const Vector3 core{size.x / 2 - edge, size.y / 2 - edge, size.z / 2 - edge};
        for (int axis = 0; axis < 3; ++axis)
            for (const float side : {-1.0f, 1.0f})
            {
                const int right = (axis + 1) % 3, up = (axis + 2) % 3;
                const auto first = std::uint32_t(surface.vertices.size());
                for (int i = 0; i < 16; ++i)
                {
                    const auto place = [&](int along, int step)
                    {
                        const float inner = core[along];
                        return step == 0 ? -inner - edge : step == 1 ? -inner : step == 2 ? inner : inner + edge;
                    };
                    const Vector3 outside = AxisVector(axis) * (side * (core[axis] + edge))
                        + AxisVector(right) * place(right, i % 4) + AxisVector(up) * place(up, i / 4);
                    // The nearest point of the core. At size 1 and radius 0.1 the corner (0.5,
                    // 0.5, 0.5) has (0.4, 0.4, 0.4) inside, and the finished point is at about
                    // 0.458 on each axis.
                    const Vector3 inside{std::clamp(outside.x, -core.x, core.x), std::clamp(outside.y, -core.y, core.y),
                        std::clamp(outside.z, -core.z, core.z)};
                    const Vector3 normal = (outside - inside).Normalized();
                    const Vector3 point = inside + normal * edge;
                    // Divided by the size because Add multiplies by it. Add gets the side's
                    // straight direction, so that the whole side is textured in one plane; the
                    // round normal is put in afterwards.
                    surface.Add({point.x / size.x, point.y / size.y, point.z / size.z}, AxisVector(axis) * side);
                    surface.vertices.back().normal = normal;
                }
                // Nine quads: the flat middle, four edges and four corners.
                for (std::uint32_t y = 0; y < 3; ++y)
                    for (std::uint32_t x = 0; x < 3; ++x)
                    {
                        const std::uint32_t a = first + y * 4 + x;
                        surface.Quad(a, a + 1, a + 5, a + 4);
                    }
            }
    }

    // Gives steps + 1 points, both ends included. Going from -90 to 90 degrees runs from the
    // bottom up, as Turn needs it.
    std::vector<Vector2> Arc(float fromDegrees, float toDegrees, int steps, Vector2 centre, Vector2 radius)
    {
        std::vector<Vector2> points;
        for (int i = 0; i <= steps; ++i)
        {
            const float angle = (fromDegrees + (toDegrees - fromDegrees) * float(i) / float(steps)) / degreesPerRadian;
            points.push_back(centre + Vector2{std::cos(angle), std::sin(angle)} * radius);
        }
        return points;
    }

    void AddTorus(Surface& surface, const Vector3& size, float tube, int segments)
    {
        constexpr int rings = 8;
        // From the centre to the middle of the tube, fitted to the smaller of x and z; the longer
        // direction is stretched below. At size 1 and tube 0.1 this is 0.4, so the outside reaches
        // 0.5. The height is twice the tube.
        const float ring = std::min(size.x, size.z) / 2 - tube;
        const auto first = std::uint32_t(surface.vertices.size());
        for (int i = 0; i <= segments; ++i)
            for (int j = 0; j <= rings; ++j)
            {
                // Angle a goes round the ring, b round the tube. Both include their last step, so
                // that the texture can end where it began.
                const float a = 2 * pi * float(i) / float(segments), b = 2 * pi * float(j) / rings;
                const Vector3 out{std::cos(a), 0, std::sin(a)};
                const Vector3 normal = out * std::cos(b) + Vector3::up * std::sin(b);
                const Vector3 point = out * ring + normal * tube;
                MeshVertex vertex{
                    {point.x * size.x / std::min(size.x, size.z), point.y, point.z * size.z / std::min(size.x, size.z)},
                    normal, {float(i) / float(segments), float(j) / rings}, {}, 0, 1};
                surface.Measure(vertex, std::max(1.0f, std::round(2 * pi * ring)), 2 * pi * tube);
            }
        for (int i = 0; i < segments; ++i)
            for (int j = 0; j < rings; ++j)
            {
                // Each step of the ring has rings + 1 vertices, so the neighbour on the next step
                // is 9 further on.
                const auto a = first + std::uint32_t(i * (rings + 1) + j);
                surface.Quad(a, a + 1, a + rings + 2, a + rings + 1);
            }
    }

    // Twice the area of the triangle: positive for a left turn, negative for a right turn, 0 on a
    // straight line. For (0, 0), (1, 0), (0, 1) it is 1.
    float Turning(Vector2 a, Vector2 b, Vector2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

    // Cuts off one ear after the other. A crossed outline gives a poor but finite result.
    std::vector<std::uint32_t> Triangulate(const std::vector<Vector2>& outline)
    {
        std::vector<std::uint32_t> rest(outline.size()), triangles;
        for (std::uint32_t i = 0; i < rest.size(); ++i)
            rest[i] = i;
        float area = 0;
        for (std::size_t i = 0; i < outline.size(); ++i)
            area += Turning({}, outline[i], outline[(i + 1) % outline.size()]);
        // Makes the tests below work for outlines of either direction.
        const float sign = area < 0 ? -1.0f : 1.0f;
        const auto isEar = [&](std::size_t i)
        {
            const std::size_t count = rest.size();
            const std::uint32_t a = rest[(i + count - 1) % count], b = rest[i], c = rest[(i + 1) % count];
            // An inward or straight corner can't be cut off.
            if (Turning(outline[a], outline[b], outline[c]) * sign <= 0)
                return false;
            // Nor can one whose triangle holds another remaining corner; lying on its edge counts
            // as inside.
            return std::none_of(rest.begin(), rest.end(),
                [&](std::uint32_t p)
                {
                    return p != a && p != b && p != c && Turning(outline[a], outline[b], outline[p]) * sign >= 0
                        && Turning(outline[b], outline[c], outline[p]) * sign >= 0
                        && Turning(outline[c], outline[a], outline[p]) * sign >= 0;
                });
        };
        while (rest.size() > 2)
        {
            std::size_t ear = 0;
            while (ear < rest.size() && !isEar(ear))
                ++ear;
            // When no ear is found, the search ends at the size and this makes it 0: the first
            // corner is cut regardless. So each round removes one corner and the loop ends after
            // outline size minus 2 triangles.
            ear %= rest.size();
            const std::size_t count = rest.size();
            triangles.insert(triangles.end(), {rest[(ear + count - 1) % count], rest[ear], rest[(ear + 1) % count]});
            rest.erase(rest.begin() + long(ear));
        }
        return triangles;
    }

    void AddExtruded(Surface& surface, const std::vector<Vector2>& outline)
    {
        if (outline.size() < 3)
            return;
        const auto triangles = Triangulate(outline);
        // Front and back use the same triangles; Triangle turns them to match their normals.
        for (const float side : {-0.5f, 0.5f})
        {
            const auto first = std::uint32_t(surface.vertices.size());
            for (const Vector2& point : outline)
                surface.Add({point.x, point.y, side}, {0, 0, side * 2});
            for (std::size_t i = 0; i < triangles.size(); i += 3)
                surface.Triangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
        }
        float area = 0;
        for (std::size_t i = 0; i < outline.size(); ++i)
            area += Turning({}, outline[i], outline[(i + 1) % outline.size()]);
        for (std::size_t i = 0; i < outline.size(); ++i)
        {
            const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()], way = b - a;
            // Outwards for a counter-clockwise outline, turned round for a clockwise one: the
            // lower edge of a square, going (1, 0), gets (0, -1). It is handed to Face because in
            // a hollow outline a wall may look towards the middle.
            const Vector2 out = Vector2{way.y, -way.x}.Normalized() * (area < 0 ? -1.0f : 1.0f);
            surface.Face({{a.x, a.y, -0.5f}, {b.x, b.y, -0.5f}, {b.x, b.y, 0.5f}, {a.x, a.y, 0.5f}}, {out.x, out.y, 0});
        }
    }

    void AddShape(Surface& surface, const MeshShape& shape)
    {
        using Kind = MeshShape::Kind;
        // Fewer than 3 segments enclose nothing, so such values mean the usual 14.
        const int round = shape.segments > 2 ? std::min(shape.segments, 1000) : 14;
        const float h = 0.5f;
        switch (shape.shape)
        {
            case Kind::Box:
                return AddBox(surface, shape.top);
            case Kind::RoundedBox:
                return AddRoundedBox(surface, shape.size, shape.radius);
            case Kind::Sphere:
                // The limit of -1 smooths all the edges between rings.
                return surface.Turn(Arc(-90, 90, std::max(4, round / 2 - 1), {}, {h, h}), round, -1);
            case Kind::Capsule:
            {
                // Height of a round end as a share of the whole: 1 wide and 2 high gives 0.25. If
                // it is wider than high, the ends meet at a half and no straight wall remains.
                const float cap = std::min(h, std::max(shape.size.x, shape.size.z) / 2 / shape.size.y);
                auto profile = Arc(-90, 0, std::max(2, round / 5), {0, cap - h}, {h, cap});
                const auto upper = Arc(0, 90, std::max(2, round / 5), {0, h - cap}, {h, cap});
                // Where the ends meet, the upper arc begins on the point that ended the lower one.
                // It is skipped, since Turn needs a direction between neighbouring points.
                profile.insert(profile.end(), upper.begin() + (cap < h ? 0 : 1), upper.end());
                return surface.Turn(profile, round, -1);
            }
            case Kind::Cylinder:
                // From the middle of the floor out to the rim, up the wall and back to the middle,
                // which closes both ends.
                return surface.Turn({{0, -h}, {h, -h}, {h * shape.top, h}, {0, h}}, round);
            case Kind::Cone:
                return surface.Turn({{0, -h}, {h, -h}, {0, h}}, round);
            case Kind::Plane:
                // This and the quad go through the origin, so they have to say which way they
                // face.
                return surface.Face({{-h, 0, -h}, {-h, 0, h}, {h, 0, h}, {h, 0, -h}}, Vector3::up);
            case Kind::Quad:
                return surface.Face({{-h, -h, 0}, {-h, h, 0}, {h, h, 0}, {h, -h, 0}}, -Vector3::forward);
            case Kind::Wedge:
                // The slope goes through the origin as well. The order of its corners makes it
                // face up and to the front, (0, 1, -1) before normalizing in a unit box.
                surface.Face({{-h, -h, -h}, {-h, h, h}, {h, h, h}, {h, -h, -h}});
                surface.Face({{-h, -h, -h}, {-h, -h, h}, {h, -h, h}, {h, -h, -h}});
                surface.Face({{-h, -h, h}, {-h, h, h}, {h, h, h}, {h, -h, h}});
                surface.Face({{-h, -h, -h}, {-h, -h, h}, {-h, h, h}}, -Vector3::right);
                return surface.Face({{h, -h, -h}, {h, -h, h}, {h, h, h}}, Vector3::right);
            case Kind::Torus:
                return AddTorus(surface, shape.size, shape.radius, round);
            case Kind::Lathe:
                return surface.Turn(shape.profile, round);
            case Kind::Extrude:
                return AddExtruded(surface, shape.outline);
        }
    }
}

void MeshBuilder::Add(const MeshShape& shape)
{
    // Mirrors at the middle of the mesh, not of the shape: a table leg at (0.4, 0.35, 0.4) with
    // "xz" gives four legs, at plus and minus 0.4. Repeats are moved before they are mirrored, so
    // the copies walk in opposite directions. A repeat of 0 or less still gives one shape.
    const bool x = shape.mirror.find('x') != std::string::npos, z = shape.mirror.find('z') != std::string::npos;
    for (int i = 0; i < std::clamp(shape.repeat, 1, 1000); ++i)
    {
        const Vector3 offset = shape.step * float(i);
        AddOnce(shape, offset, {1, 1, 1});
        if (x)
            AddOnce(shape, offset, {-1, 1, 1});
        if (z)
            AddOnce(shape, offset, {1, 1, -1});
        if (x && z)
            AddOnce(shape, offset, {-1, 1, -1});
    }
}

// Shapes of the same material share a part, and parts stand in the order in which their materials
// first came up.
std::vector<std::uint32_t>& MeshBuilder::IndicesOf(const std::string& material)
{
    for (Part& part : parts)
        if (part.material == material)
            return part.indices;
    return parts.emplace_back(Part{material, {}}).indices;
}

void MeshBuilder::AddOnce(const MeshShape& shape, const Vector3& offset, const Vector3& mirror)
{
    const Quaternion turn = Quaternion::Euler(shape.rotation);
    const auto place = [&](const std::vector<MeshVertex>& from, const Vector3& scale)
    {
        const auto first = std::uint32_t(vertices.size());
        for (MeshVertex vertex : from)
        {
            // The order matters: scale and turn happen about the shape's own middle, then it is
            // moved, and the mirror comes last to act on the finished place.
            vertex.position = (turn * (vertex.position * scale) + shape.position + offset) * mirror;
            vertex.normal = turn * vertex.normal * mirror;
            vertex.color = vertex.color * shape.color;
            vertices.push_back(vertex);
        }
        // The indices of the source count from 0, so join adds this to each of them.
        return first;
    };
    // One mirrored axis reverses the way round of the triangles, and two cancel out. Without the
    // swap in join a mirrored copy would be seen from its inside.
    const bool isFlipped = mirror.x * mirror.z < 0;
    const auto join
        = [&](const std::string& material, const std::uint32_t* indices, std::size_t count, std::uint32_t first)
    {
        std::vector<std::uint32_t>& to = IndicesOf(material);
        for (std::size_t i = 0; i + 2 < count; i += 3)
        {
            const std::uint32_t b = indices[i + (isFlipped ? 2 : 1)], c = indices[i + (isFlipped ? 1 : 2)];
            to.insert(to.end(), {first + indices[i], first + b, first + c});
        }
    };
    if (!shape.mesh.empty())
    {
        static int depth = 0; // a mesh that contains itself ends somewhere
        // At the eighth level nothing is loaded and that shape is left out. The count goes down
        // again whether or not a mesh was found.
        const auto mesh = ++depth < 8 ? Assets::Load<Mesh>(shape.mesh) : nullptr;
        --depth;
        if (mesh == nullptr)
            return;
        // For a mesh the size is a scale: 2 doubles it. The vertices are placed once, and the
        // parts all count from the same start.
        const std::uint32_t first = place(mesh->GetVertices(), shape.size);
        for (const Mesh::Part& part : mesh->GetParts())
        {
            // A material given on the shape replaces those of all the parts, which then end up in
            // one.
            join(shape.material.empty() ? part.material : shape.material, mesh->GetIndices().data() + part.firstIndex,
                part.indexCount, first);
        }
        return;
    }
    Surface surface(shape);
    AddShape(surface, shape);
    if (shape.faceted)
        surface.Flatten();
    // The scale is 1 because Surface has already applied the size.
    join(shape.material, surface.indices.data(), surface.indices.size(), place(surface.vertices, Vector3::one));
}
