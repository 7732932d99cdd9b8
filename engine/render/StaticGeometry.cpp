#include "engine/render/StaticGeometry.h"

#include "engine/render/Parallel.h"
#include "engine/scene/SceneObject.h"

#include <set>

namespace
{
    constexpr float cellSize = 8; // metres
    constexpr float smallestWall = 1.5f; // square metres
    constexpr float smallestSurface = 0.9f; // metres; smaller ones are lit at their corners
    constexpr float finestLight = 5, lightPlaces = 120000; // per metre; all together, more or less
    constexpr int calmPictures = 5; // without newcomers, before the waiting ones join

    float StretchOf(const Vector3& scale, int axis) { return axis < 3 ? std::abs(scale[axis]) : 1; }
}

// After a lost context there is another one, which knows nobody.
StaticGeometry::StaticGeometry()
{
    static int last = 0;
    _number = ++last;
}

StaticGeometry::~StaticGeometry() = default;

unsigned StaticGeometry::SignatureOf(const MeshRenderer& renderer)
{
    renderer.GetTransform().GetPosition(); // or its version stands still
    unsigned sum = renderer.GetTransform().GetVersion() + renderer._materialsVersion * 7919
        + renderer._mesh->GetVersion() * 104729 + unsigned(renderer.GetObject().GetLayer()) * 1299709;
    for (const auto& material : renderer.Materials())
        sum = sum * 31 + (material != nullptr ? material->GetVersion() : 0);
    for (const float part : {renderer.color.r, renderer.color.g, renderer.color.b, renderer.color.a})
        sum = sum * 31 + unsigned(std::clamp(part, 0.0f, 4.0f) * 1000);
    return sum;
}

const Material* StaticGeometry::MaterialOf(const MeshRenderer& renderer, std::size_t part)
{
    const auto& materials = renderer.Materials();
    return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)].get();
}

bool StaticGeometry::CanJoin(const MeshRenderer& renderer)
{
    if (renderer._mesh == nullptr)
        return false;
    for (const auto& material : renderer.Materials())
        if (material == nullptr || material->GetShader().effect > Shader::Effect::Unlit
            || material->GetShader().blend > Shader::Blend::Cutout || material->GetShine() > 0.3f
            || (material->GetTexture() != nullptr && material->GetTexture()->isTarget))
            return false;
    return true;
}

bool StaticGeometry::Update()
{
    std::size_t shown = 0;
    std::vector<MeshRenderer*> newcomers;
    for (MeshRenderer* renderer : MeshRenderer::All())
    {
        if (!renderer->isStatic || renderer->_batch <= left)
            continue;
        if (renderer->_batch != _number)
        {
            if (CanJoin(*renderer))
                newcomers.push_back(renderer);
            else if (renderer->_mesh != nullptr)
                renderer->_batch = aside;
        }
        else if (SignatureOf(*renderer) != renderer->_signature)
            renderer->_batch = left;
        else
            shown += std::hash<const void*>()(renderer) * 2654435761u + 1;
    }
    const bool isCalm = newcomers.size() == std::exchange(_waiting, newcomers.size()) && --_patience <= 0;
    if (!newcomers.empty() && (isCalm || shown == 0))
    {
        Join(newcomers);
        for (const MeshRenderer* renderer : newcomers)
            shown += std::hash<const void*>()(renderer) * 2654435761u + 1;
        _waiting = 0;
        _shown = ~shown;
    }
    else if (!newcomers.empty() && !isCalm && _patience <= 0)
        _patience = calmPictures;
    if (std::exchange(_shown, shown) == shown)
        return false;
    Arrange();
    return true;
}

void StaticGeometry::BuildTree()
{
    std::vector<TriangleTree::Triangle> triangles;
    std::vector<const void*> owners;
    for (const MeshRenderer* renderer : MeshRenderer::All())
    {
        if (!renderer->isStatic || !renderer->castsShadow || renderer->_mesh == nullptr || renderer->_batch == left)
            continue;
        const Material* material = MaterialOf(*renderer, 0);
        if (material == nullptr || material->GetShader().blend > Shader::Blend::Cutout)
            continue;
        const Transform& transform = renderer->GetTransform();
        std::vector<Vector3> corners;
        for (const MeshVertex& vertex : renderer->_mesh->GetVertices())
            corners.push_back(transform.TransformPoint(vertex.position));
        const auto& indices = renderer->_mesh->GetIndices();
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            triangles.push_back(
                {corners[indices[i]], corners[indices[i + 1]], corners[indices[i + 2]], std::uint32_t(owners.size())});
        owners.push_back(renderer);
    }
    _tree.Build(std::move(triangles), std::move(owners));
    _baker = std::make_unique<LightBaker>(_tree);
    _litAs = _tree.GetKey() ^ _baker->GetKey();
}

void StaticGeometry::FindSurfaces(Piece& piece)
{
    const Mesh& mesh = *piece.renderer->_mesh;
    const Transform& transform = piece.renderer->GetTransform();
    const Material& material = *MaterialOf(*piece.renderer, piece.part);
    const Mesh::Part& part = mesh.GetParts()[piece.part];
    piece.surfaceOf.assign(part.indexCount / 3, -1);
    const Color& glow = material.GetEmission();
    if (material.GetShader().effect != Shader::Effect::Lit || glow.r + glow.g + glow.b > 0)
        return;
    std::vector<std::vector<Vector3>> corners; // of each surface
    for (std::uint32_t i = 0; i < part.indexCount / 3; ++i)
    {
        const std::uint32_t* index = &mesh.GetIndices()[part.firstIndex + i * 3];
        Vector3 at[3];
        bool isFlat = true;
        for (int k = 0; k < 3; ++k)
        {
            const MeshVertex& vertex = mesh.GetVertices()[index[k]];
            at[k] = transform.TransformPoint(vertex.position);
            isFlat &= vertex.normal == mesh.GetVertices()[index[0]].normal;
        }
        const Vector3 normal = Cross(at[2] - at[0], at[1] - at[0]).Normalized();
        if (!isFlat || normal == Vector3::zero)
            continue;
        int& place = piece.surfaceOf[i];
        for (std::size_t known = 0; known < corners.size() && place < 0; ++known)
            if (Dot(piece.surfaces[known].normal, normal) > 0.999f
                && std::abs(Dot(at[0] - corners[known][0], normal)) < 0.005f)
                place = int(known);
        if (place < 0)
        {
            // Along the longer side at the squarest corner.
            place = int(corners.size());
            corners.emplace_back();
            LightMap::Surface& surface = piece.surfaces.emplace_back();
            surface.normal = normal;
            float squarest = 2;
            for (int k = 0; k < 3; ++k)
            {
                const Vector3 a = at[(k + 1) % 3] - at[k], b = at[(k + 2) % 3] - at[k];
                if (const float slant = std::abs(Dot(a.Normalized(), b.Normalized())); slant < squarest)
                {
                    squarest = slant;
                    surface.along = (a.SquaredLength() > b.SquaredLength() ? a : b).Normalized();
                }
            }
        }
        corners[std::size_t(place)].insert(corners[std::size_t(place)].end(), at, at + 3);
    }
    for (std::size_t i = 0; i < corners.size(); ++i)
    {
        LightMap::Surface& surface = piece.surfaces[i];
        const Vector3 along = surface.along, down = Cross(surface.normal, along), start = corners[i][0];
        float left = 0, right = 0, top = 0, bottom = 0;
        for (const Vector3& corner : corners[i])
        {
            left = std::min(left, Dot(corner - start, along));
            right = std::max(right, Dot(corner - start, along));
            top = std::min(top, Dot(corner - start, down));
            bottom = std::max(bottom, Dot(corner - start, down));
        }
        surface.corner = start + along * left + down * top;
        surface.along = along * std::max(right - left, 0.01f);
        surface.down = down * std::max(bottom - top, 0.01f);
    }
}

void StaticGeometry::Reserve(std::size_t firstPiece)
{
    float area = 1;
    for (std::size_t i = firstPiece; i < _pieces.size(); ++i)
        for (const LightMap::Surface& surface : _pieces[i].surfaces)
            area += surface.along.Length() * surface.down.Length();
    const float density = std::clamp(std::sqrt(lightPlaces / area), 0.5f, finestLight);
    for (std::size_t i = firstPiece; i < _pieces.size(); ++i)
    {
        std::vector<bool> isKept;
        for (LightMap::Surface& surface : _pieces[i].surfaces)
        {
            const float width = surface.along.Length(), height = surface.down.Length();
            surface.width = std::clamp(int(std::ceil(width * density)) + 1, 2, 256);
            surface.height = std::clamp(int(std::ceil(height * density)) + 1, 2, 256);
            isKept.push_back(std::max(width, height) > smallestSurface && _lightMap.Reserve(surface));
        }
        for (int& surface : _pieces[i].surfaceOf)
            if (surface >= 0 && !isKept[std::size_t(surface)])
                surface = -1;
        for (std::size_t k = 0; k < isKept.size(); ++k)
            if (!isKept[k])
                _pieces[i].surfaces[k].width = 0;
    }
}

void StaticGeometry::Bake(Piece& piece)
{
    for (const LightMap::Surface& surface : piece.surfaces)
        if (surface.width > 0)
            _lightMap.Bake(surface, piece.places);

    const MeshRenderer& renderer = *piece.renderer;
    const Mesh& mesh = *renderer._mesh;
    const Material& material = *MaterialOf(renderer, piece.part);
    const Transform& transform = renderer.GetTransform();
    const Vector3 scale = transform.GetScale();
    const bool isLit = material.GetShader().effect == Shader::Effect::Lit;
    const auto lean = [](float normal, float by) { return normal / (std::abs(by) < 1e-4f ? 1e-4f : by); };
    std::vector<std::uint32_t> known(mesh.GetVertices().size() * (piece.surfaces.size() + 1), ~0u);
    const Mesh::Part& part = mesh.GetParts()[piece.part];
    for (std::uint32_t i = 0; i < part.indexCount; ++i)
    {
        const std::uint32_t index = mesh.GetIndices()[part.firstIndex + i];
        const int surface = piece.surfaceOf[i / 3];
        std::uint32_t& place = known[index * (piece.surfaces.size() + 1) + std::size_t(surface + 1)];
        if (place == ~0u)
        {
            place = std::uint32_t(piece.vertices.size());
            const MeshVertex& from = mesh.GetVertices()[index];
            Vertex& vertex = piece.vertices.emplace_back();
            vertex.position = transform.TransformPoint(from.position);
            vertex.uv = from.uv;
            if (!material.IsFitting())
                vertex.uv = vertex.uv * Vector2{StretchOf(scale, from.uAxis), StretchOf(scale, from.vAxis)};
            vertex.uv = vertex.uv * material.GetTiling() + material.GetOffset();
            Color color = from.color * material.GetColor() * renderer.color;
            vertex.light = _lightMap.GetWhite();
            if (surface >= 0)
                vertex.light = piece.surfaces[std::size_t(surface)].PlaceOf(vertex.position);
            else if (isLit)
            {
                const Vector3 leaned{
                    lean(from.normal.x, scale.x), lean(from.normal.y, scale.y), lean(from.normal.z, scale.z)};
                const Vector3 normal = (transform.GetRotation() * leaned).Normalized();
                // Not from the very corner: what touches the thing there would take all its light.
                const Vector3 inwards = (renderer.GetBounds().Center() - vertex.position) * 0.1f;
                const Vector3 point = vertex.position + ProjectOnPlane(inwards, normal) + normal * 0.03f;
                Color light{0, 0, 0, 1};
                for (int variant = 0; variant < 4; ++variant)
                {
                    const Color one = piece.places.LightOn(point, normal, variant);
                    light = {light.r + one.r / 4, light.g + one.g / 4, light.b + one.b / 4, 1};
                }
                color = color * light;
            }
            const Color& glow = material.GetEmission();
            vertex.color = PackColor({color.r + glow.r, color.g + glow.g, color.b + glow.b, color.a});
        }
        piece.indices.push_back(place);
    }
}

void StaticGeometry::Join(const std::vector<MeshRenderer*>& newcomers)
{
    const auto isGone = [](const Piece& piece) { return piece.life->object == nullptr; };
    const auto gone = std::size_t(std::count_if(_pieces.begin(), _pieces.end(), isGone));
    const bool isNewPlace
        = gone * 2 >= _pieces.size(); // another scene: the light map begins anew, for those that stay, too
    std::vector<std::vector<std::pair<Vector3, Color>>> known;
    if (isNewPlace)
        for (Piece& piece : _pieces)
            known.push_back(piece.places.Take());
    std::erase_if(_pieces, isGone);
    const std::uint64_t before = _litAs;
    if (isNewPlace)
    {
        _lightMap.Clear();
        for (Piece& piece : _pieces)
            piece = {piece.life, piece.renderer, piece.part, piece.looks, {}, {}, {}, {}, {}};
    }
    if (isNewPlace || newcomers.size() * 4 > _pieces.size()) // a few more change the light of the rest little
        BuildTree();
    if (_litAs != before)
        known.clear();
    const std::size_t first = isNewPlace ? 0 : _pieces.size();
    for (MeshRenderer* renderer : newcomers)
    {
        renderer->_batch = _number;
        renderer->_signature = SignatureOf(*renderer);
        const Bounds bounds = renderer->GetBounds();
        const Vector3 centre = bounds.Center() / cellSize;
        for (std::size_t part = 0; part < renderer->_mesh->GetParts().size(); ++part)
        {
            if (renderer->_mesh->GetParts()[part].indexCount == 0)
                continue;
            const Material& material = *MaterialOf(*renderer, part);
            Piece& piece = _pieces.emplace_back(Piece{renderer->GetLife(), renderer, part, {}, {}, {}, {}, {}, {}});
            piece.looks = {renderer, &material.GetShader(), material.GetTexture(), renderer->GetObject().GetLayer(),
                {int(std::floor(centre.x)), int(std::floor(centre.y)), int(std::floor(centre.z))},
                renderer->allowsOcclusion, bounds};
        }
    }
    InParallel(int(_pieces.size() - first), [&](int i) { FindSurfaces(_pieces[first + std::size_t(i)]); });
    Reserve(first);
    known.resize(_pieces.size() - first);
    InParallel(int(_pieces.size() - first),
        [&](int i)
        {
            Piece& piece = _pieces[first + std::size_t(i)];
            piece.places.Begin(*_baker, std::move(known[std::size_t(i)]));
            Bake(piece);
            piece.places.End();
        });
    _lightMap.Change();
}

void StaticGeometry::Arrange()
{
    std::vector<const Piece*> shown;
    for (const Piece& piece : _pieces)
        if (piece.life->object != nullptr && piece.renderer->IsRunning() && Draws(*piece.renderer))
            shown.push_back(&piece);
    const auto key
        = [](const Range& range) { return std::tuple(range.shader, range.texture.get(), range.layer, range.cell); };
    std::stable_sort(
        shown.begin(), shown.end(), [&](const Piece* a, const Piece* b) { return key(a->looks) < key(b->looks); });
    _ranges.clear();
    _vertices.clear();
    _indices.clear();
    _walls.clear();
    for (const Piece* piece : shown)
    {
        Range& range = _ranges.emplace_back(piece->looks);
        range.firstIndex = std::uint32_t(_indices.size());
        range.indexCount = std::uint32_t(piece->indices.size());
        const auto first = std::uint32_t(_vertices.size());
        _vertices.insert(_vertices.end(), piece->vertices.begin(), piece->vertices.end());
        for (const std::uint32_t index : piece->indices)
            _indices.push_back(first + index);
        if (piece->part == 0 && IsWall(*piece->renderer))
        {
            const Transform& transform = piece->renderer->GetTransform();
            const Bounds& box = piece->renderer->_mesh->GetBounds();
            _walls.push_back(Matrix4::FromPose(
                transform.TransformPoint(box.Center()), transform.GetRotation(), transform.GetScale() * box.Size()));
        }
    }
}

bool StaticGeometry::IsWall(const MeshRenderer& renderer)
{
    if (!renderer._mesh->IsBox() || MaterialOf(renderer, 0)->GetShader().blend != Shader::Blend::Opaque)
        return false;
    const Vector3 size = renderer.GetTransform().GetScale() * renderer._mesh->GetBounds().Size();
    return std::max({size.x * size.y, size.y * size.z, size.z * size.x}) > smallestWall;
}

Color StaticGeometry::LightAround(const Vector3& point, const MeshRenderer& renderer) const
{
    return _baker != nullptr ? _baker->LightAround(point, &renderer) : Color();
}
