#include "engine/navigation/NavigationWorld.h"

#include "engine/physics/Physics.h"
#include "engine/render/Mesh.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Scene.h"

#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourTileCache.h>
#include <recastnavigation/DetourTileCacheBuilder.h>
#include <recastnavigation/Recast.h>

namespace
{
    REGISTER_RECORD("areas.json", std::vector<std::string>)

    constexpr float cellSize = 0.15f, cellHeight = 0.05f;
    constexpr int layersPerTile = 8;
    constexpr float linkRadius = 0.6f;
    constexpr std::size_t longestPath = 256;
    constexpr float asideDistance = 0.05f, asideSpeed = 1; // of whom a closing door has caught on its threshold
    constexpr float crossingReach = 0.3f; // where a step ends beside its tile
    constexpr float patience = 0.8f; // seconds that somebody lets others hold him up
    constexpr float overhead = 1; // metres above a point: the next storey
    constexpr float levelNormal = 0.99f; // upwards; what is steeper is a slope
    constexpr unsigned char slopes = 50; // and three more, by the way they fall: walkable like any ground

    const std::vector<std::string>& AreaNames()
    {
        static const std::vector<std::string> names = []
        {
            std::vector<std::string> read;
            Assets::ReadRecord("areas.json", read);
            return read;
        }();
        return names;
    }
    // Tiles store areas from 1 on; 0 is no ground.
    unsigned char Stored(int area) { return (unsigned char)(area + 1); }
    unsigned short FlagsOf(unsigned char stored) { return stored == 0 ? 0 : (unsigned short)(1u << (stored - 1)); }

    // The mesh has corners only where its areas end. Were a slope and the floor before it one, their heights would run
    // into each other, and who walks there would wade or hover.
    unsigned char GroundOf(const Vector3& normal)
    {
        if (normal.y > levelNormal)
            return Stored(0);
        const bool isAcross = std::abs(normal.x) > std::abs(normal.z);
        return (unsigned char)(slopes + (isAcross ? 0 : 2) + ((isAcross ? normal.x : normal.z) > 0 ? 1 : 0));
    }

    struct NearestBelow : dtPolyQuery
    {
        NearestBelow(const dtNavMeshQuery& query, const float* point)
            : query(query)
            , point(point)
        {
        }

        void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override
        {
            for (int i = 0; i < count; ++i)
            {
                float closest[3];
                query.closestPointOnPoly(polygons[i], point, closest, nullptr);
                const float distance = dtVdistSqr(closest, point);
                if (closest[1] > point[1] + overhead || distance >= least)
                    continue;
                least = distance;
                found = polygons[i];
                dtVcopy(nearest, closest);
            }
        }

        const dtNavMeshQuery& query;
        const float* point;
        float least = std::numeric_limits<float>::max(), nearest[3] = {};
        dtPolyRef found = 0;
    };

    struct Geometry
    {
        std::vector<float> vertices;
        std::vector<int> triangles;
        std::vector<std::pair<std::size_t, std::size_t>> roofs; // triangles that nobody walks on

        void Box(const SceneObject& object, const Vector3& center, const Vector3& size)
        {
            const int first = int(vertices.size() / 3);
            for (int i = 0; i < 8; ++i)
                Vertex(object.TransformPoint(
                    center + size * Vector3{i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f}));
            static const int faces[] = {0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6, 0, 1, 4, 1, 5, 4, 2, 6, 3, 3, 6, 7, 0, 4, 2,
                2, 4, 6, 1, 3, 5, 3, 7, 5};
            for (const int index : faces)
                triangles.push_back(first + index);
        }
        void Vertex(const Vector3& point) { vertices.insert(vertices.end(), {point.x, point.y, point.z}); }
    };

    // Solid colliders that stand still and carve nothing.
    Geometry Collect(const Scene& scene)
    {
        Geometry geometry;
        for (const Collider* collider : scene.FindAll<Collider>())
        {
            const SceneObject& object = collider->GetObject();
            const Rigidbody* body = collider->GetRigidbody();
            if (collider->IsTrigger() || !collider->IsEnabled() || body != nullptr
                || object.FindInParents<NavigationObstacle>() != nullptr
                || object.FindInParents<NavigationAgent>() != nullptr)
                continue;
            const std::size_t begin = geometry.triangles.size() / 3;
            if (const auto* box = dynamic_cast<const BoxCollider*>(collider))
                geometry.Box(object, box->GetCenter(), box->GetSize());
            else if (const auto* sphere = dynamic_cast<const SphereCollider*>(collider))
                geometry.Box(object, sphere->GetCenter(), Vector3::one * (sphere->GetRadius() * 1.7f));
            else if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(collider))
                geometry.Box(object, capsule->GetCenter(),
                    {capsule->GetRadius() * 1.8f, capsule->GetHeight(), capsule->GetRadius() * 1.8f});
            else if (const auto* mesh = dynamic_cast<const MeshCollider*>(collider);
                     mesh != nullptr && mesh->GetMesh() != nullptr)
            {
                const int first = int(geometry.vertices.size() / 3);
                for (const MeshVertex& vertex : mesh->GetMesh()->GetVertices())
                    geometry.Vertex(object.TransformPoint(vertex.position));
                for (const std::uint32_t index : mesh->GetMesh()->GetIndices())
                    geometry.triangles.push_back(first + int(index));
            }
            if (object.Find<NavigationRoof>() != nullptr)
                geometry.roofs.emplace_back(begin, geometry.triangles.size() / 3);
        }
        for (const NavigationFloor* floor : scene.FindAll<NavigationFloor>())
            geometry.Box(floor->GetObject(), {0, -0.05f, 0}, {floor->size.x, 0.1f, floor->size.y});
        return geometry;
    }

    struct PlainCompressor : dtTileCacheCompressor
    {
        int maxCompressedSize(int size) override { return size; }
        dtStatus compress(const unsigned char* from, int size, unsigned char* to, int room, int* written) override
        {
            if (size > room)
                return DT_FAILURE;
            std::copy_n(from, size, to);
            return *written = size, DT_SUCCESS;
        }
        dtStatus decompress(const unsigned char* from, int size, unsigned char* to, int room, int* written) override
        {
            return compress(from, size, to, room, written);
        }
    };

    template <class T, void (*Free)(T*)>
    struct Freed
    {
        T* value;
        ~Freed() { Free(value); }
        operator T*() const { return value; }
        T* operator->() const { return value; }
    };

    Vector3 From(const float* v) { return {v[0], v[1], v[2]}; }
}

struct NavigationWorld::Detour
{
    // Gives every rebuilt tile its flags, and the links that start in it again.
    struct Process : dtTileCacheMeshProcess
    {
        const std::vector<Link>* links;
        std::vector<float> points, radii;
        std::vector<unsigned short> flags, polygons;
        std::vector<unsigned char> areas, directions;
        std::vector<unsigned> ids;

        void process(dtNavMeshCreateParams* parameters, unsigned char* polyAreas, unsigned short* polyFlags) override
        {
            for (int i = 0; i < parameters->polyCount; ++i)
            {
                if (polyAreas[i] >= slopes)
                    polyAreas[i] = Stored(0);
                polyFlags[i] = FlagsOf(polyAreas[i]);
            }
            TurnJoints(*parameters);
            points.clear(), radii.clear(), flags.clear(), areas.clear(), directions.clear(), ids.clear();
            for (std::size_t i = 0; i < links->size(); ++i)
            {
                const auto& [link, start, end, isOpen] = (*links)[i];
                if (!link)
                    continue;
                points.insert(points.end(), {start.x, start.y, start.z, end.x, end.y, end.z});
                radii.push_back(linkRadius);
                areas.push_back(Stored(std::max(0, Navigation::FindArea(link->area))));
                flags.push_back(isOpen ? FlagsOf(areas.back()) : 0);
                directions.push_back(link->isTwoWay ? DT_OFFMESH_CON_BIDIR : 0);
                ids.push_back(unsigned(i));
            }
            parameters->offMeshConVerts = points.data();
            parameters->offMeshConRad = radii.data();
            parameters->offMeshConFlags = flags.data();
            parameters->offMeshConAreas = areas.data();
            parameters->offMeshConDir = directions.data();
            parameters->offMeshConUserID = ids.data();
            parameters->offMeshConCount = int(ids.size());
        }

        // A tile's floors lie in layers, joined where an edge of one faces that of another. Where edges of two heights
        // meet in one layer, the library lets both face the same way, and a room falls apart.
        void TurnJoints(dtNavMeshCreateParams& parameters)
        {
            constexpr unsigned short joint = 0x8000, wall = 0xf, noCorner = 0xffff;
            const int most = parameters.nvp;
            polygons.assign(parameters.polys, parameters.polys + parameters.polyCount * most * 2);
            for (int i = 0; i < parameters.polyCount; ++i)
            {
                unsigned short* corners = &polygons[std::size_t(i * most * 2)];
                unsigned short* sides = corners + most;
                const int count = int(std::find(corners, corners + most, noCorner) - corners);
                const auto at = [&](int corner, int axis) { return int(parameters.verts[corners[corner] * 3 + axis]); };
                for (int k = 0; k < count; ++k)
                {
                    if ((sides[k] & joint) == 0 || (sides[k] & wall) == wall)
                        continue;
                    const int axis = at(k, 0) == at((k + 1) % count, 0) ? 0 : 2;
                    int inwards = 0;
                    for (int other = 0; other < count; ++other)
                        inwards += at(other, axis) - at(k, axis);
                    const int outwards = axis == 0 ? (inwards > 0 ? 0 : 2) : (inwards > 0 ? 3 : 1); // -x, +x, -z, +z
                    sides[k] = (unsigned short)(joint | outwards);
                }
            }
            parameters.polys = polygons.data();
        }
    };

    dtTileCacheAlloc allocator;
    PlainCompressor compressor;
    Process process;
    dtNavMesh* mesh = dtAllocNavMesh();
    dtTileCache* cache = dtAllocTileCache();
    dtNavMeshQuery* query = dtAllocNavMeshQuery();
    Vector3 origin;
    Walker walker;
    std::map<unsigned, dtObstacleRef> obstacles;
    bool isBuilt = false, isCarving = false;

    ~Detour()
    {
        dtFreeNavMeshQuery(query);
        dtFreeTileCache(cache);
        dtFreeNavMesh(mesh);
    }
    std::pair<int, int> TileAt(const Vector3& point) const
    {
        const float side = float(walker.tileCells) * cellSize;
        return {int(std::floor((point.x - origin.x) / side)), int(std::floor((point.z - origin.z) / side))};
    }
    const dtQueryFilter& Filter(unsigned areaMask) // until the next call
    {
        _filter.setIncludeFlags((unsigned short)areaMask);
        return _filter;
    }

private:
    dtQueryFilter _filter;
};

namespace
{
    std::unique_ptr<NavigationWorld> world;
    unsigned worldLoop = 0;
}

NavigationWorld& NavigationWorld::Current()
{
    if (world == nullptr || worldLoop != FrameLoop::Current().number)
    {
        world = std::make_unique<NavigationWorld>();
        worldLoop = FrameLoop::Current().number;
    }
    return *world;
}

NavigationWorld::NavigationWorld() { FrameLoop::Current().At(Phase::Agents).Add(this, &NavigationWorld::Update); }
NavigationWorld::~NavigationWorld() = default;

bool NavigationWorld::HasMesh() const { return _detour != nullptr && _detour->isBuilt; }

const dtNavMesh& NavigationWorld::GetMesh() const { return *_detour->mesh; }

void NavigationWorld::Clear()
{
    _detour.reset();
    ++_version;
}

void NavigationWorld::Build(Scene& scene, const Walker& walker)
{
    Clear();
    const Geometry geometry = Collect(scene);
    if (geometry.triangles.empty())
        return Log::Warning("no ground to walk on in " + scene.GetName());
    rcContext context(false);
    rcConfig config = {};
    config.cs = cellSize;
    config.ch = cellHeight;
    config.walkableSlopeAngle = walker.slope;
    config.walkableHeight = int(std::ceil(walker.height / cellHeight));
    config.walkableClimb = int(std::floor(walker.climb / cellHeight + 0.01f));
    config.walkableRadius = int(std::ceil(walker.radius / cellSize));
    const int tileCells = walker.tileCells;
    config.tileSize = tileCells;
    config.borderSize = config.walkableRadius + 3;
    config.width = config.height = tileCells + config.borderSize * 2;
    float low[3], high[3];
    const int vertexCount = int(geometry.vertices.size() / 3), triangleCount = int(geometry.triangles.size() / 3);
    rcCalcBounds(geometry.vertices.data(), vertexCount, low, high);
    // Heights are rounded up to whole cells: floors at a multiple of them stay where they are.
    low[1] = std::floor(low[1] / cellHeight) * cellHeight + cellHeight * 0.02f;
    int width = 0, height = 0;
    rcCalcGridSize(low, high, cellSize, &width, &height);
    const int columns = (width + tileCells - 1) / tileCells, rows = (height + tileCells - 1) / tileCells;

    _detour = std::make_unique<Detour>();
    Detour& detour = *_detour;
    detour.process.links = &_links;
    detour.origin = From(low);
    detour.walker = walker;
    dtTileCacheParams cacheParameters = {};
    std::copy_n(low, 3, cacheParameters.orig);
    cacheParameters.cs = cellSize;
    cacheParameters.ch = cellHeight;
    cacheParameters.width = cacheParameters.height = tileCells;
    cacheParameters.walkableHeight = walker.height;
    cacheParameters.walkableRadius = walker.radius;
    cacheParameters.walkableClimb = walker.climb;
    cacheParameters.maxSimplificationError = 0.9f;
    cacheParameters.maxTiles = columns * rows * layersPerTile;
    cacheParameters.maxObstacles = 512;
    detour.cache->init(&cacheParameters, &detour.allocator, &detour.compressor, &detour.process);
    dtNavMeshParams meshParameters = {};
    std::copy_n(low, 3, meshParameters.orig);
    meshParameters.tileWidth = meshParameters.tileHeight = float(tileCells) * cellSize;
    const int tileBits = std::min(int(dtIlog2(dtNextPow2(unsigned(cacheParameters.maxTiles)))), 14);
    meshParameters.maxTiles = 1 << tileBits;
    meshParameters.maxPolys = 1 << (22 - tileBits);
    detour.mesh->init(&meshParameters);
    detour.query->init(detour.mesh, 4096);

    const std::vector<NavigationArea*> areas = scene.FindAll<NavigationArea>();
    std::vector<unsigned char> triangleAreas(std::size_t(triangleCount), 0);
    rcMarkWalkableTriangles(&context, walker.slope, geometry.vertices.data(), vertexCount, geometry.triangles.data(),
        triangleCount, triangleAreas.data());
    for (int i = 0; i < triangleCount; ++i)
        if (unsigned char& area = triangleAreas[std::size_t(i)]; area != 0)
        {
            const auto corner = [&](int k)
            { return From(&geometry.vertices[std::size_t(geometry.triangles[std::size_t(i * 3 + k)] * 3)]); };
            area = GroundOf(Cross(corner(1) - corner(0), corner(2) - corner(0)).Normalized());
        }
    for (const auto& [begin, end] : geometry.roofs)
        std::fill(triangleAreas.begin() + std::ptrdiff_t(begin), triangleAreas.begin() + std::ptrdiff_t(end), 0);
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
        {
            rcConfig tile = config;
            const float border = float(config.borderSize) * cellSize, side = float(tileCells) * cellSize;
            tile.bmin[0] = low[0] + float(x) * side - border;
            tile.bmin[1] = low[1];
            tile.bmin[2] = low[2] + float(y) * side - border;
            tile.bmax[0] = low[0] + float(x + 1) * side + border;
            tile.bmax[1] = high[1] + walker.height;
            tile.bmax[2] = low[2] + float(y + 1) * side + border;
            const Freed<rcHeightfield, rcFreeHeightField> solid{rcAllocHeightfield()};
            const Freed<rcCompactHeightfield, rcFreeCompactHeightfield> compact{rcAllocCompactHeightfield()};
            const Freed<rcHeightfieldLayerSet, rcFreeHeightfieldLayerSet> layers{rcAllocHeightfieldLayerSet()};
            rcCreateHeightfield(
                &context, *solid.value, tile.width, tile.height, tile.bmin, tile.bmax, cellSize, cellHeight);
            rcRasterizeTriangles(&context, geometry.vertices.data(), vertexCount, geometry.triangles.data(),
                triangleAreas.data(), triangleCount, *solid.value, tile.walkableClimb);
            rcFilterLowHangingWalkableObstacles(&context, tile.walkableClimb, *solid.value);
            rcFilterLedgeSpans(&context, tile.walkableHeight, tile.walkableClimb, *solid.value);
            rcFilterWalkableLowHeightSpans(&context, tile.walkableHeight, *solid.value);
            rcBuildCompactHeightfield(&context, tile.walkableHeight, tile.walkableClimb, *solid.value, *compact.value);
            rcErodeWalkableArea(&context, tile.walkableRadius, *compact.value);
            for (const NavigationArea* area : areas)
            {
                const SceneObject& object = area->GetObject();
                float corners[12];
                float bottom = 1e9f, top = -1e9f;
                for (int i = 0; i < 4; ++i)
                {
                    const Vector3 half = area->size * 0.5f;
                    const Vector3 corner{i == 0 || i == 3 ? -half.x : half.x, 0, i < 2 ? -half.z : half.z};
                    const Vector3 point = object.TransformPoint(corner);
                    corners[i * 3] = point.x, corners[i * 3 + 1] = point.y, corners[i * 3 + 2] = point.z;
                    bottom = std::min(bottom, point.y - half.y * object.GetScale().y);
                    top = std::max(top, point.y + half.y * object.GetScale().y);
                }
                if (const int number = Navigation::FindArea(area->area); number >= 0)
                    rcMarkConvexPolyArea(&context, corners, 4, bottom, top, Stored(number), *compact.value);
            }
            if (!rcBuildHeightfieldLayers(&context, *compact.value, tile.borderSize, tile.walkableHeight, *layers.value)
                || layers->nlayers > layersPerTile)
                Log::Error("the ground round " + Records::ToText((From(tile.bmin) + From(tile.bmax)) * 0.5f, true)
                    + " is too broken up to walk on all of it: give its NavigationSurface smaller tiles");
            for (int i = 0; i < std::min(layers->nlayers, layersPerTile); ++i)
            {
                const rcHeightfieldLayer& layer = layers->layers[i];
                dtTileCacheLayerHeader header = {};
                header.magic = DT_TILECACHE_MAGIC;
                header.version = DT_TILECACHE_VERSION;
                header.tx = x, header.ty = y, header.tlayer = i;
                std::copy_n(layer.bmin, 3, header.bmin);
                std::copy_n(layer.bmax, 3, header.bmax);
                header.width = (unsigned char)layer.width, header.height = (unsigned char)layer.height;
                header.minx = (unsigned char)layer.minx, header.maxx = (unsigned char)layer.maxx;
                header.miny = (unsigned char)layer.miny, header.maxy = (unsigned char)layer.maxy;
                header.hmin = (unsigned short)layer.hmin, header.hmax = (unsigned short)layer.hmax;
                unsigned char* data = nullptr;
                int size = 0;
                if (dtStatusSucceed(dtBuildTileCacheLayer(
                        &detour.compressor, &header, layer.heights, layer.areas, layer.cons, &data, &size)))
                    if (dtStatusFailed(detour.cache->addTile(data, size, DT_COMPRESSEDTILE_FREE_DATA, nullptr)))
                        dtFree(data);
            }
        }
    // Also those that are still off: opening them costs nothing then.
    std::erase_if(_links, [](const Link& each) { return !each.link; });
    for (NavigationLink* link : scene.FindAll<NavigationLink>(true))
        if (std::none_of(_links.begin(), _links.end(), [&](const Link& each) { return each.link == link; }))
            _links.push_back({*link, link->GetStart(), link->GetEnd(), false});
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            detour.cache->buildNavMeshTilesAt(x, y, detour.mesh);
    detour.isBuilt = true;
    for (NavigationObstacle* obstacle : scene.FindAll<NavigationObstacle>())
        if (obstacle->IsRunning())
            obstacle->Carve();
    while (detour.isCarving)
        Carve();
    ++_version;
}

void NavigationWorld::RebuildTilesAt(const Vector3& point)
{
    if (!HasMesh())
        return;
    const auto [x, y] = _detour->TileAt(point);
    _detour->cache->buildNavMeshTilesAt(x, y, _detour->mesh);
    ++_version;
}

void NavigationWorld::AddLink(NavigationLink& link)
{
    const Vector3 start = link.GetStart(), end = link.GetEnd();
    auto known = std::find_if(_links.begin(), _links.end(), [&](const Link& each) { return each.link == &link; });
    if (known != _links.end() && known->start == start && known->end == end)
        return OpenLink(std::size_t(known - _links.begin()), true);
    if (known != _links.end())
        known->link = nullptr; // its old way goes with the next building of the tile
    _links.push_back({link, start, end, true});
    RebuildTilesAt(start);
}

void NavigationWorld::RemoveLink(NavigationLink& link)
{
    for (std::size_t i = 0; i < _links.size(); ++i)
        if (_links[i].link == &link)
            OpenLink(i, false);
}

void NavigationWorld::OpenLink(std::size_t index, bool isOpen)
{
    Link& link = _links[index];
    if (std::exchange(link.isOpen, isOpen) == isOpen || !HasMesh())
        return;
    const int area = Navigation::FindArea(link.link->area);
    const dtMeshTile* tiles[layersPerTile];
    const auto [x, y] = _detour->TileAt(link.start);
    const int count = _detour->mesh->getTilesAt(x, y, tiles, layersPerTile);
    for (int i = 0; i < count; ++i)
        for (int k = 0; k < tiles[i]->header->offMeshConCount; ++k)
            if (const dtOffMeshConnection& way = tiles[i]->offMeshCons[k]; way.userId == index)
                _detour->mesh->setPolyFlags(_detour->mesh->getPolyRefBase(tiles[i]) | way.poly,
                    isOpen ? FlagsOf(Stored(std::max(0, area))) : 0);
    ++_version;
}

unsigned NavigationWorld::AddObstacle(const Vector3& center, const Vector3& size, float yaw)
{
    if (!HasMesh())
        return 0;
    dtObstacleRef reference = 0;
    // The mesh is where people's middles go: they keep their radius away. Its ground lies below what stands on it.
    const float away = _detour->walker.radius + cellSize / 2, below = _detour->walker.climb;
    const float middle[] = {center.x, center.y, center.z};
    const float half[] = {size.x / 2 + away, size.y / 2 + below, size.z / 2 + away};
    // The cache has a short list of requests: work it off when it is full.
    while (dtStatusDetail(
        _detour->cache->addBoxObstacle(middle, half, -yaw / degreesPerRadian, &reference), DT_BUFFER_TOO_SMALL))
        Carve();
    _detour->isCarving = true;
    _detour->obstacles[++_lastObstacle] = reference;
    return _lastObstacle;
}

void NavigationWorld::RemoveObstacle(unsigned number)
{
    if (!HasMesh())
        return;
    const auto found = _detour->obstacles.find(number);
    if (found == _detour->obstacles.end())
        return;
    while (dtStatusDetail(_detour->cache->removeObstacle(found->second), DT_BUFFER_TOO_SMALL))
        Carve();
    _detour->obstacles.erase(found);
    _detour->isCarving = true;
}

void NavigationWorld::Carve()
{
    bool isUpToDate = false;
    _detour->cache->update(0, _detour->mesh, &isUpToDate);
    _detour->isCarving = !isUpToDate;
    ++_version;
}

NavigationPoint NavigationWorld::Sample(
    const Vector3& point, float distance, unsigned areaMask, std::uint64_t* polygon) const
{
    if (polygon != nullptr)
        *polygon = 0;
    if (!HasMesh())
        return {};
    const dtQueryFilter& filter = _detour->Filter(areaMask);
    const float center[] = {point.x, point.y, point.z}, extents[] = {distance, distance, distance};
    float nearest[3];
    dtPolyRef found = 0;
    _detour->query->findNearestPoly(center, extents, &filter, &found, nearest);
    if (found != 0 && nearest[1] > point.y + overhead) // who stands on a sofa is looked for in his room
    {
        NearestBelow below(*_detour->query, center);
        _detour->query->queryPolygons(center, extents, &filter, &below);
        if (below.found != 0 && below.least <= distance * distance)
        {
            found = below.found;
            dtVcopy(nearest, below.nearest);
        }
    }
    if (found == 0 || Distance(From(nearest), point) > distance + 0.01f)
        return {};
    unsigned char area = 0;
    _detour->mesh->getPolyArea(found, &area);
    if (polygon != nullptr)
        *polygon = found;
    return {From(nearest), int(area) - 1};
}

NavigationPath NavigationWorld::FindPath(const Vector3& from, const Vector3& to, unsigned areaMask) const
{
    NavigationPath path;
    std::uint64_t start = 0, end = 0;
    const NavigationPoint first = Sample(from, 2, areaMask, &start), last = Sample(to, 2, areaMask, &end);
    if (!first || !last)
        return path;
    const dtQueryFilter& filter = _detour->Filter(areaMask);
    dtPolyRef polygons[longestPath];
    int count = 0;
    const float a[] = {first.position.x, first.position.y, first.position.z};
    float b[] = {last.position.x, last.position.y, last.position.z};
    _detour->query->findPath(dtPolyRef(start), dtPolyRef(end), a, b, &filter, polygons, &count, longestPath);
    if (count == 0)
        return path;
    path.status = polygons[count - 1] == end ? PathStatus::Complete : PathStatus::Partial;
    if (path.status == PathStatus::Partial)
        _detour->query->closestPointOnPoly(polygons[count - 1], b, b, nullptr);
    float corners[longestPath * 3];
    int cornerCount = 0;
    _detour->query->findStraightPath(a, b, polygons, count, corners, nullptr, nullptr, &cornerCount, longestPath);
    path.corners.resize(std::size_t(cornerCount));
    for (int i = 0; i < cornerCount; ++i)
        path.corners[std::size_t(i)] = From(corners + i * 3);
    return path;
}

void NavigationWorld::PlaceAgent(NavigationAgent& agent)
{
    std::uint64_t polygon = 0;
    const Vector3 feet = agent.GetTransform().GetPosition() - Vector3::up * agent.baseOffset;
    const NavigationPoint point = Sample(feet, 2, agent.areaMask, &polygon);
    agent._polygon = polygon;
    agent._isAside = false;
    agent._meshVersion = _version;
    agent._position = point ? point.position : feet;
    agent._version = agent.GetTransform().GetVersion();
}

// To a point nearby, but never off the mesh.
void NavigationWorld::Slide(NavigationAgent& agent, const Vector3& to)
{
    if (!HasMesh() || agent._polygon == 0)
        return;
    const dtQueryFilter& filter = _detour->Filter(agent.areaMask);
    const float a[] = {agent._position.x, agent._position.y, agent._position.z}, b[] = {to.x, to.y, to.z};
    float reached[3];
    dtPolyRef visited[16];
    int count = 0;
    if (dtStatusFailed(
            _detour->query->moveAlongSurface(dtPolyRef(agent._polygon), a, b, &filter, reached, visited, &count, 16)))
        return;
    const auto distance = [&](const Vector3& from) { return Vector2{to.x - from.x, to.z - from.z}.Length(); };
    if (distance(From(reached)) > distance(agent._position) + 0.001f)
    {
        // At a corner where tiles meet the search may find no crossing, but a wall some metres away.
        std::uint64_t polygon = 0;
        if (const NavigationPoint ground = Sample(to, crossingReach, agent.areaMask, &polygon))
        {
            agent._position = ground.position;
            agent._polygon = polygon;
        }
        return;
    }
    if (count > 0)
        agent._polygon = visited[count - 1];
    float height = reached[1];
    _detour->query->getPolyHeight(dtPolyRef(agent._polygon), reached, &height);
    agent._position = {reached[0], height, reached[2]};
}

// Straight over the ground.
bool NavigationWorld::IsWayFree(const NavigationAgent::Corner& from, const Vector3& to, unsigned areaMask) const
{
    const float a[] = {from.point.x, from.point.y, from.point.z}, b[] = {to.x, to.y, to.z};
    float met = 0, normal[3];
    dtPolyRef visited[16];
    int count = 0;
    return dtStatusSucceed(_detour->query->raycast(
               dtPolyRef(from.polygon), a, b, &_detour->Filter(areaMask), &met, normal, visited, &count, 16))
        && met >= 1;
}

// The length of the way that it has begun, when its last stretch leads to the new goal. Endless: it can't go on so.
float NavigationWorld::MeasureKept(const NavigationAgent& agent, const Vector3& goal) const
{
    constexpr float none = std::numeric_limits<float>::infinity();
    if (!agent._hasPath || agent._status != PathStatus::Complete || agent._plannedOn != _version
        || agent._corners.empty())
        return none;
    float length = 0;
    NavigationAgent::Corner at{agent._position, false, agent._polygon};
    for (std::size_t i = 0; i < agent._corners.size(); ++i)
    {
        NavigationAgent::Corner next = agent._corners[i];
        const bool isMoved = i + 1 == agent._corners.size() && !(next.point == goal);
        if (isMoved)
            next.point = goal;
        if ((i == 0 || isMoved) && !IsWayFree(at, next.point, agent.areaMask))
            return none;
        length += Distance(at.point, next.point);
        at = next;
    }
    return length;
}

void NavigationWorld::Plan(NavigationAgent& agent)
{
    agent._isPending = false;
    agent._sinceRepath = 0;
    std::uint64_t end = 0;
    const NavigationPoint goal = Sample(agent._destination, 2, agent.areaMask, &end);
    // The search measures ways by the middles of the mesh's edges: of two that are about as long, it prefers now the
    // one, now the other, and whoever follows it goes round and round. So a way that has begun gives way only to one
    // that is truly shorter.
    const float kept = goal ? MeasureKept(agent, goal.position) : 0;
    const std::vector<NavigationAgent::Corner> begun = std::exchange(agent._corners, {});
    agent._status = PathStatus::Invalid;
    agent._hasPath = false;
    if (!goal || agent._polygon == 0)
        return;
    const dtQueryFilter& filter = _detour->Filter(agent.areaMask);
    dtPolyRef polygons[longestPath];
    int count = 0;
    const float a[] = {agent._position.x, agent._position.y, agent._position.z};
    float b[] = {goal.position.x, goal.position.y, goal.position.z};
    _detour->query->findPath(dtPolyRef(agent._polygon), dtPolyRef(end), a, b, &filter, polygons, &count, longestPath);
    if (count == 0)
        return;
    agent._status = polygons[count - 1] == end ? PathStatus::Complete : PathStatus::Partial;
    if (agent._status == PathStatus::Partial)
        _detour->query->closestPointOnPoly(polygons[count - 1], b, b, nullptr);
    float corners[64 * 3];
    unsigned char flags[64];
    dtPolyRef cornerPolygons[64];
    int cornerCount = 0;
    _detour->query->findStraightPath(a, b, polygons, count, corners, flags, cornerPolygons, &cornerCount, 64);
    // Detour leaves out a link on whose beginning the agent stands.
    if (count > 1 && _detour->mesh->getOffMeshConnectionByRef(polygons[1]) != nullptr
        && (cornerCount < 2 || cornerPolygons[1] != polygons[1]))
        agent._corners.push_back({agent._position, true, polygons[1]});
    for (int i = 1; i < cornerCount; ++i)
        agent._corners.push_back(
            {From(corners + i * 3), (flags[i] & DT_STRAIGHTPATH_OFFMESH_CONNECTION) != 0, cornerPolygons[i]});
    if (agent._corners.empty())
        agent._corners.push_back({From(b), false, end});
    agent._hasPath = true;
    if (kept <= agent.GetRemainingDistance())
    {
        agent._corners = begun;
        agent._corners.back().point = goal.position;
    }
    agent._plannedOn = _version;
}

// In a doorway two would step aside for ever: who gets nowhere for a while no longer minds the others.
void NavigationWorld::Squeeze(NavigationAgent& agent, float way, float seconds)
{
    const bool isWalking
        = agent._hasPath && !agent.isStopped && !agent._isOnLink && agent.GetRemainingDistance() > 0.3f;
    if (isWalking && way < agent.speed * seconds * 0.3f)
        agent._heldUp += seconds;
    else
        agent._heldUp = std::max(0.0f, agent._heldUp - seconds * 0.5f);
    if (agent._heldUp > patience)
        agent._squeezes = true;
    else if (agent._heldUp == 0)
        agent._squeezes = false;
}

// Round others, the less important one more: a step aside to the side on which there is more room.
Vector3 NavigationWorld::Avoid(const NavigationAgent& agent, Vector3 wanted) const
{
    const float speed = wanted.Length();
    if (speed < 0.01f)
        return wanted;
    for (const NavigationAgent* other : _agents)
    {
        if (other == &agent || other->_polygon == 0)
            continue;
        Vector3 way = other->_position - agent._position;
        if (std::abs(way.y) > 1.5f)
            continue;
        way.y = 0;
        const float reach = agent.radius + other->radius, distance = way.Length();
        if (distance > reach + 0.8f || Dot(way, wanted) < 0)
            continue;
        float yield = agent.avoidancePriority > other->avoidancePriority ? 1
            : agent.avoidancePriority == other->avoidancePriority        ? 0.6f
                                                                         : 0.15f;
        if (other->_velocity.Length() < 0.1f)
            yield = 1; // who stands can't step aside
        const Vector3 ahead = wanted / speed;
        const Vector3 side = Cross(Vector3::up, ahead) * (Dot(Cross(ahead, way), Vector3::up) > 0 ? -1.0f : 1.0f);
        const float near = Clamp01(1 - (distance - reach) / 0.8f);
        wanted += side * (speed * yield * near * 1.3f);
        if (distance < reach)
            wanted -= way.Normalized() * (speed * yield * (1 - distance / reach));
    }
    return wanted.Normalized() * speed;
}

void NavigationWorld::Walk(NavigationAgent& agent, float seconds)
{
    if (agent._isOnLink)
    {
        if (!agent.autoTraverseLinks)
            return;
        agent._velocity = (agent._link.end - agent._position).Normalized() * agent.speed;
        agent._position = MoveTowards(agent._position, agent._link.end, agent.speed * seconds);
        if (agent._position == agent._link.end)
            agent.CompleteLink();
        return;
    }
    if (agent._isAside)
    {
        agent._position = MoveTowards(agent._position, agent._refuge, asideSpeed * seconds);
        agent._isAside = !(agent._position == agent._refuge);
        return;
    }
    Vector3 wanted;
    float remaining = 0;
    if (agent._hasPath && !agent.isStopped)
    {
        remaining = agent.GetRemainingDistance();
        if (remaining > std::max(agent.stoppingDistance, 0.001f) && !agent._corners.empty())
        {
            Vector3 way = agent._corners.front().point - agent._position;
            way.y = 0;
            float speed = agent.speed;
            if (agent.autoBraking)
                speed = std::min(speed,
                    std::max(
                        0.3f, std::sqrt(2 * agent.acceleration * std::max(0.0f, remaining - agent.stoppingDistance))));
            wanted = way.Normalized() * speed;
        }
    }
    if (!agent._squeezes)
        wanted = Avoid(agent, wanted);
    agent._velocity.y = 0;
    agent._velocity
        = MoveTowards(agent._velocity, wanted, agent.acceleration * seconds * (wanted == Vector3::zero ? 2.0f : 1.0f));
    if (!agent._corners.empty() && agent._hasPath && !agent.isStopped)
    {
        // The last bit goes straight to the corner, so that it truly arrives.
        Vector3 way = agent._corners.front().point - agent._position;
        way.y = 0;
        const float step = agent._velocity.Length() * seconds;
        const bool isLink = agent._corners.front().isLink;
        if (way.Length() > std::max(step, 0.02f) && way.Length() < 0.3f && Dot(agent._velocity, way) < 0)
        {
            if (!isLink && agent._corners.size() > 1
                && IsWayFree({agent._position, false, agent._polygon}, agent._corners[1].point, agent.areaMask))
                agent._corners.erase(agent._corners.begin()); // it has run by
            else
                agent._velocity = way.Normalized() * agent._velocity.Length();
        }
        else if (way.Length() <= std::max(step, 0.02f))
        {
            Slide(agent, agent._corners.front().point);
            const std::uint64_t polygon = agent._corners.front().polygon;
            if (isLink)
            {
                const dtOffMeshConnection* connection = _detour->mesh->getOffMeshConnectionByRef(dtPolyRef(polygon));
                agent._isOnLink = connection != nullptr;
                if (connection != nullptr)
                {
                    const Vector3 one = From(connection->pos), other = From(connection->pos + 3);
                    const bool isForward = Distance(one, agent._position) <= Distance(other, agent._position);
                    const Ref<NavigationLink> link
                        = connection->userId < _links.size() ? _links[connection->userId].link : nullptr;
                    agent._link = {isForward ? one : other, isForward ? other : one,
                        link ? Navigation::FindArea(link->area) : -1, link};
                    return;
                }
            }
            if (agent._corners.size() > 1 || remaining <= 0.02f)
                agent._corners.erase(agent._corners.begin());
            else if (agent._corners.size() == 1)
                agent._velocity = {};
            return;
        }
    }
    if (const Vector3 next = agent._position + agent._velocity * seconds; IsBarred(agent, next))
        agent._velocity = {};
    else if (!(agent._velocity == Vector3::zero))
        Slide(agent, next);
}

// By something that turns or slides just there. Whoever is in it already gets out.
bool NavigationWorld::IsBarred(const NavigationAgent& agent, const Vector3& next) const
{
    return std::any_of(_movers.begin(), _movers.end(),
        [&](const NavigationObstacle* each)
        {
            const float distance = each->GetDistance(next);
            return distance < agent.radius && distance < each->GetDistance(agent._position);
        });
}

void NavigationWorld::Update()
{
    if (!HasMesh())
        return;
    if (_detour->isCarving)
        Carve();
    const auto seconds = float(FrameLoop::Current().GetClock().step);
    for (std::size_t i = 0; i < _agents.size(); ++i)
    {
        NavigationAgent& agent = *_agents[i];
        Transform& transform = agent.GetTransform();
        if (agent.updatePosition && transform.GetVersion() != agent._version && !agent._isOnLink)
            PlaceAgent(agent); // moved by code
        if (agent._meshVersion != _version && !agent._isOnLink)
        {
            std::uint64_t polygon = 0;
            const NavigationPoint point = Sample(agent._position, 2, agent.areaMask, &polygon);
            agent._polygon = polygon;
            agent._isAside = point && Distance(point.position, agent._position) > asideDistance;
            if (agent._isAside)
                agent._refuge = point.position;
            else if (point)
                agent._position = point.position;
            agent._meshVersion = _version;
            agent._isPending |= agent._hasPath;
        }
        agent._sinceRepath += seconds;
        if (agent._isPending || (agent._hasPath && agent._sinceRepath > 1 && !agent._isOnLink))
            Plan(agent);
        if (seconds <= 0 || agent._polygon == 0)
            continue;
        const Vector3 before = agent._position;
        Walk(agent, seconds);
        Squeeze(agent, Distance(agent._position, before), seconds);
        if (agent.updatePosition)
            transform.SetPosition(agent._position + Vector3::up * agent.baseOffset);
        const Vector3 flat{agent._velocity.x, 0, agent._velocity.z};
        const bool isBraking = agent.speed <= 0 || agent.isStopped; // then it may look elsewhere
        if (agent.updateRotation && !isBraking && flat.Length() > 0.1f)
            transform.SetRotation(
                RotateTowards(transform.GetRotation(), Quaternion::LookRotation(flat), agent.angularSpeed * seconds));
        transform.GetPosition(); // read, so that the next change is told
        agent._version = transform.GetVersion();
    }
}

// ---- Navigation ---------------------------------------------------------------------------------------------------

float NavigationPath::GetLength() const
{
    float length = 0;
    for (std::size_t i = 1; i < corners.size(); ++i)
        length += Distance(corners[i - 1], corners[i]);
    return length;
}

float NavigationPath::GetDistanceTo(const Vector3& place) const
{
    float least = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < corners.size(); ++i)
    {
        const Vector3 from = corners[i], leg = corners[std::min(i + 1, corners.size() - 1)] - from;
        const float on = std::clamp(Dot(place - from, leg) / std::max(Dot(leg, leg), 1e-6f), 0.f, 1.f);
        least = std::min(least, Distance(from + leg * on, place));
    }
    return least;
}

int Navigation::FindArea(const std::string& name)
{
    const auto& names = AreaNames();
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : int(found - names.begin());
}

NavigationPoint Navigation::SamplePosition(const Vector3& point, float distance, unsigned areaMask)
{
    return NavigationWorld::Current().Sample(point, distance, areaMask);
}
NavigationPath Navigation::CalculatePath(const Vector3& from, const Vector3& to, unsigned areaMask)
{
    return NavigationWorld::Current().FindPath(from, to, areaMask);
}
bool Navigation::HasMesh() { return NavigationWorld::Current().HasMesh(); }
