/*
 * Rebuilds a mesh as a coarse body of equal blocks, with as many along each axis as the caller
 * asks for. Sample scatters points over the triangles and notes in each block how much surface it
 * holds and what its six sides look like. FindOutside then floods the nearly empty blocks from the
 * border inwards, and AddFaces covers the boundary between closed and open blocks with merged
 * rectangles. The three steps need this order, as each reads what the one before left in _blocks.
 */
#include "engine/render/BlockMesh.h"

#include "engine/render/MeshShapes.h"

namespace
{
    // A length of 2.5 blocks gets 10 points.
    constexpr float samples = 4; // along the edge of a block
    constexpr float leastSurface = 0.4f; // that makes a block, in faces of one

    class BlockBuilder
    {
    public:
        // All counts must be above zero. A mesh 2 units wide with a count of 4 gets blocks 0.5
        // wide.
        BlockBuilder(const Mesh& mesh, const std::array<int, 3>& counts)
            : _mesh(mesh)
            , _counts(counts)
            , _corner(mesh.GetBounds().min)
            , _block(
                  mesh.GetBounds().Size() * Vector3(1 / float(counts[0]), 1 / float(counts[1]), 1 / float(counts[2])))
            , _blocks(std::size_t(counts[0] * counts[1] * counts[2]))
        {
        }

        void Build(MeshBuilder& builder)
        {
            // The new mesh keeps the parts in their old order, so Look::part serves as an index
            // into both.
            for (const Mesh::Part& part : _mesh.GetParts())
                builder.parts.push_back({part.material, {}});
            Sample();
            FindOutside();
            for (int axis = 0; axis < 3; ++axis)
                for (const int side : {-1, 1})
                    for (int layer = 0; layer < _counts[std::size_t(axis)]; ++layer)
                        AddFaces(builder, axis, side, layer);
        }

    private:
        using Place = std::array<int, 3>;
        struct Face
        {
            // An index into _known; -1 while no surface facing this way was found in the block.
            int look = -1;
            float worth = -1e9f; // how well that surface stands for all that is seen here
        };
        struct Block
        {
            float surface = 0; // of the mesh in it, in faces of a block
            bool isOpen = false; // nothing is there, and one sees it from outside
            // The index is axis * 2, plus 1 for the upper side: 3 is the top along y.
            std::array<Face, 6> faces; // by axis, the lower side first
        };
        struct Look
        {
            std::size_t part;
            Color color;
        };

        std::size_t IndexOf(const Place& at) const
        {
            // x runs fastest, then y, then z: with counts of 4, 3 and 2, the place (1, 2, 1) has
            // index (1 * 3 + 2) * 4 + 1 = 21.
            return std::size_t((at[2] * _counts[1] + at[1]) * _counts[0] + at[0]);
        }
        // Everything beyond the grid counts as open. This gives blocks at the border their outer
        // faces and stops the flood in FindOutside there.
        bool IsOpen(const Place& at) const
        {
            for (std::size_t axis = 0; axis < 3; ++axis)
                if (at[axis] < 0 || at[axis] >= _counts[axis])
                    return true;
            return _blocks[IndexOf(at)].isOpen;
        }

        // Equal pairs of part and color share one number, so AddFaces can compare looks as plain
        // integers.
        int LookOf(std::size_t part, const Color& color)
        {
            for (std::size_t i = 0; i < _known.size(); ++i)
                if (_known[i].part == part && _known[i].color == color)
                    return int(i);
            _known.push_back({part, color});
            return int(_known.size()) - 1;
        }

        void Sample()
        {
            // From here to Put, lengths, areas and normals are measured in blocks, which makes
            // every block a unit cube even if its real sides differ.
            const Vector3 perBlock{1 / _block.x, 1 / _block.y, 1 / _block.z};
            for (std::size_t part = 0; part < _mesh.GetParts().size(); ++part)
                for (std::uint32_t i = 0; i + 2 < _mesh.GetParts()[part].indexCount; i += 3)
                {
                    const std::uint32_t* index = &_mesh.GetIndices()[_mesh.GetParts()[part].firstIndex + i];
                    std::array<Vector3, 3> corners;
                    for (std::size_t k = 0; k < 3; ++k)
                        corners[k] = (_mesh.GetVertices()[index[k]].position - _corner) * perBlock;
                    // The color of the first corner stands for the whole triangle.
                    Spread(corners, LookOf(part, _mesh.GetVertices()[index[0]].color));
                }
        }

        // Points all over a triangle, in rows along its longest side.
        void Spread(std::array<Vector3, 3> corners, int look)
        {
            // Side k runs from corner k to the next one, so rotating by the longest makes it the
            // side from corner 0 to corner 1.
            const auto side = [&](std::size_t k) { return (corners[(k + 1) % 3] - corners[k]).SquaredLength(); };
            std::size_t longest = 0;
            for (const std::size_t k : {1, 2})
                if (side(k) > side(longest))
                    longest = k;
            std::rotate(corners.begin(), corners.begin() + long(longest), corners.end());
            const Vector3 along = corners[1] - corners[0], across = corners[2] - corners[0], out = Cross(across, along);
            const float area = out.Length() / 2, length = along.Length();
            // A triangle without area has no normal, and the divisions below would fail.
            if (area < 1e-6f)
                return;
            // A top face at height 3.0 is sampled at 2.99 and so counts for block 2, which it
            // closes, not for the empty one above.
            const Vector3 normal = out / (area * 2), start = corners[0] - normal * 0.01f; // just below the surface
            const auto countOf = [](float size) { return std::clamp(int(std::ceil(size * samples)), 1, 400); };
            // Twice the area divided by the longest side is the triangle's height.
            const int rows = countOf(area * 2 / length);
            for (int row = 0; row < rows; ++row)
            {
                // Rows get shorter towards the tip, and a row's share of the area shrinks with
                // them. Two rows lie at 0.25 and 0.75 of the height and take 0.75 and 0.25 of the
                // area, so the shares add up to the whole.
                const float up = (float(row) + 0.5f) / float(rows), rest = 1 - up;
                const int columns = countOf(length * rest);
                for (int column = 0; column < columns; ++column)
                    Put(start + across * up + along * (rest * (float(column) + 0.5f) / float(columns)), normal,
                        area * 2 * rest / float(rows * columns), look);
            }
        }

        // A face looks like what lies outermost near its middle.
        void Put(Vector3 point, Vector3 normal, float area, int look)
        {
            Place at{};
            Vector3 off; // from the block's middle
            for (int axis = 0; axis < 3; ++axis)
            {
                const float value = point[axis];
                // Points on the rim can fall just outside the grid, such as -0.01 or exactly the
                // count; they go to the outermost block.
                at[std::size_t(axis)] = std::clamp(int(std::floor(value)), 0, _counts[std::size_t(axis)] - 1);
                off[axis] = value - float(at[std::size_t(axis)]) - 0.5f;
            }
            Block& block = _blocks[IndexOf(at)];
            block.surface += area;
            for (int axis = 0; axis < 3; ++axis)
            {
                // A slanted surface counts for several sides: at 45 degrees two parts of the
                // normal are about 0.71, and both sides get its look. A unit normal has at least
                // one part of 0.57 or more, so each point serves some side.
                if (std::abs(normal[axis]) < 0.4f)
                    continue;
                const bool isUpper = normal[axis] > 0;
                const float height = off[axis] * (isUpper ? 1.0f : -1.0f);
                const float aside = std::sqrt(std::max(off.SquaredLength() - height * height, 0.0f));
                Face& face = block.faces[std::size_t(axis * 2 + isUpper)];
                // Lying far out weighs four times as much as lying near the middle: a point 0.5
                // out and 0.3 aside is worth 1.7 and beats one 0.2 out at the very middle, worth
                // 0.8.
                if (const float worth = height * 4 - aside; worth > face.worth)
                    face = {look, worth};
            }
        }

        int LookAt(const Place& at, int axis, int side) const
        {
            const auto& faces = _blocks[IndexOf(at)].faces;
            const Face& face = faces[std::size_t(axis * 2 + (side > 0))];
            // A side that no surface faces borrows the block's best look. There is one for every
            // closed block next to an open place: with less than leastSurface in it the flood
            // would have opened it, and any sampled point leaves a look.
            return face.look >= 0 ? face.look
                                  : std::max_element(faces.begin(), faces.end(),
                                      [](const Face& one, const Face& other) {
                                          return one.worth < other.worth;
                                      })->look;
        }

        void FindOutside()
        {
            std::vector<Place> waiting;
            const auto enter = [&](const Place& at)
            {
                // IsOpen comes first because it also catches places beyond the grid, for which
                // IndexOf has no valid answer. Marking a block as it is queued keeps it from being
                // queued twice.
                if (!IsOpen(at) && _blocks[IndexOf(at)].surface < leastSurface)
                {
                    _blocks[IndexOf(at)].isOpen = true;
                    waiting.push_back(at);
                }
            };
            // The flood starts from the border, so hollows that it can't reach stay closed and get
            // no faces inside.
            for (int x = 0; x < _counts[0]; ++x)
                for (int y = 0; y < _counts[1]; ++y)
                    for (int z = 0; z < _counts[2]; ++z)
                        if (x == 0 || y == 0 || z == 0 || x == _counts[0] - 1 || y == _counts[1] - 1
                            || z == _counts[2] - 1)
                            enter({x, y, z});
            while (!waiting.empty())
            {
                const Place at = waiting.back();
                waiting.pop_back();
                for (std::size_t axis = 0; axis < 3; ++axis)
                    for (const int side : {-1, 1})
                    {
                        Place next = at;
                        next[axis] += side;
                        enter(next);
                    }
            }
        }

        // Faces that look the same and lie side by side become one.
        void AddFaces(MeshBuilder& builder, int axis, int side, int layer)
        {
            // The two axes that span the layer: z and y for x, x and z for y, x and y for z.
            // AddFace has to choose the same.
            const int up = axis == 1 ? 2 : 1, right = axis == 0 ? 2 : 0;
            const int width = _counts[std::size_t(right)], height = _counts[std::size_t(up)];
            constexpr int none = -1;
            std::vector<int> faces(std::size_t(width * height), none);
            const auto face = [&](int x, int y) -> int& { return faces[std::size_t(y * width + x)]; };
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                {
                    Place at{};
                    at[std::size_t(axis)] = layer;
                    at[std::size_t(right)] = x;
                    at[std::size_t(up)] = y;
                    Place before = at;
                    before[std::size_t(axis)] += side;
                    // A face is needed where a closed block meets an open place on the given side.
                    if (!IsOpen(at) && IsOpen(before))
                        face(x, y) = LookAt(at, axis, side);
                }
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                {
                    const int look = face(x, y);
                    if (look == none)
                        continue;
                    // Grows to the right first, then upwards by whole rows. In a field of 3 × 2
                    // where only the upper right corner looks different, this gives rectangles of
                    // 3 × 1, 2 × 1 and 1 × 1.
                    int end = x + 1, top = y + 1;
                    while (end < width && face(end, y) == look)
                        ++end;
                    const auto isSame = [&](int row)
                    {
                        for (int i = x; i < end; ++i)
                            if (face(i, row) != look)
                                return false;
                        return true;
                    };
                    while (top < height && isSame(top))
                        ++top;
                    // Clears what the rectangle covers, so the scan doesn't begin another one
                    // there.
                    for (int row = y; row < top; ++row)
                        for (int i = x; i < end; ++i)
                            face(i, row) = none;
                    AddFace(builder, axis, side, layer, {float(x), float(y)}, {float(end), float(top)},
                        _known[std::size_t(look)]);
                }
        }

        void AddFace(MeshBuilder& builder, int axis, int side, int layer, Vector2 from, Vector2 to, const Look& look)
        {
            const int up = axis == 1 ? 2 : 1, right = axis == 0 ? 2 : 0;
            Vector3 normal;
            normal[axis] = float(side);
            const bool isMirrored = (axis == 0) == (side > 0); // seen from outside, its axis runs to the left
            const auto first = std::uint32_t(builder.vertices.size());
            // Each rectangle has four vertices of its own, as normal, uv and color belong to it
            // alone.
            for (const Vector2& corner : {from, Vector2{from.x, to.y}, to, Vector2{to.x, from.y}})
            {
                Vector3 place;
                place[axis] = float(layer + (side > 0 ? 1 : 0));
                place[right] = corner.x;
                place[up] = corner.y;
                place = place * _block;
                // Measured in the mesh's own units from the corner of its bounds, so neighboring
                // rectangles continue the same pattern and its scale doesn't depend on the block
                // counts.
                const Vector2 uv{isMirrored ? -place[right] : place[right], -place[up]};
                builder.vertices.push_back(
                    {place + _corner, normal, uv, look.color, std::uint8_t(right), std::uint8_t(up)});
            }
            auto& indices = builder.parts[look.part].indices;
            const auto& corners = builder.vertices;
            // The corner order turns one way or the other depending on axis and side. A negative
            // product means that it already faces outwards, by the same winding that Spread reads;
            // otherwise 3 - corner turns 0, 1, 2 into 3, 2, 1.
            const bool isOutside = Dot(Cross(corners[first + 1].position - corners[first].position,
                                           corners[first + 2].position - corners[first].position),
                                       normal)
                < 0;
            for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3})
                indices.push_back(first + (isOutside ? corner : 3 - corner));
        }

        const Mesh& _mesh;
        std::array<int, 3> _counts;
        Vector3 _corner, _block;
        std::vector<Block> _blocks;
        std::vector<Look> _known;
    };
}

// Returns null for a mesh that is flat along some axis, since Sample divides by the size of a
// block, and for one with a vertex whose uAxis is above 2, as the new faces use just the axes 0 to
// 2.
std::shared_ptr<Mesh> BuildOfBlocks(const Mesh& mesh, const std::array<int, 3>& counts)
{
    const Vector3 size = mesh.GetBounds().Size();
    const auto isPicture = [](const MeshVertex& vertex) { return vertex.uAxis > 2; };
    if (std::min({size.x, size.y, size.z}) < 1e-4f
        || std::any_of(mesh.GetVertices().begin(), mesh.GetVertices().end(), isPicture))
        return nullptr;
    MeshBuilder builder;
    BlockBuilder(mesh, counts).Build(builder);
    auto blocks = std::make_shared<Mesh>();
    blocks->name = mesh.name;
    blocks->SetTriangles(std::move(builder));
    return blocks;
}
