#include "engine/scene/Room.h"

#include <fmt/format.h>

namespace
{
    constexpr float half = 0.1f; // of a wall between two rooms: what belongs to this one

    class Writer
    {
    public:
        void Add(const char* name, const std::string& material, const Vector3& from, const Vector3& to, bool isSolid)
        {
            const Vector3 size = to - from, middle = (from + to) * 0.5f;
            if (material.empty() || material == "-" || size.x < 0.001f || size.y < 0.001f || size.z < 0.001f)
                return;
            const char* solid = R"(, {"BoxCollider": {}})";
            const char* roof = R"(, {"BoxCollider": {}}, {"NavigationRoof": {}})";
            text += fmt::format(
                R"({}{{"name": "{}", "position": [{}, {}, {}], "scale": [{}, {}, {}], "components": [{{"MeshRenderer": )"
                R"({{"mesh": "Box", "material": "{}", "isStatic": true}}}}{}]}})",
                text.empty() ? "" : ",\n", name, middle.x, middle.y, middle.z, size.x, size.y, size.z, material,
                !isSolid                             ? ""
                    : name == std::string("Ceiling") ? roof
                                                     : solid);
        }
        // Flat between two heights, with a hole.
        void AddPlate(const char* name, const std::string& material, const Room& room, const Room::Hole& hole,
            float low, float high)
        {
            const float x = room.size.x / 2, z = room.size.z / 2;
            const Vector2 from = hole.at - hole.size * 0.5f, to = hole.at + hole.size * 0.5f;
            if (hole.size.x <= 0 || hole.size.y <= 0)
                return Add(name, material, {-x, low, -z}, {x, high, z}, true);
            // The biggest part as big as can be: the light has a seam between them.
            if (std::max(x + from.x, x - to.x) * z > std::max(z + from.y, z - to.y) * x)
            {
                Add(name, material, {-x, low, -z}, {from.x, high, z}, true);
                Add(name, material, {to.x, low, -z}, {x, high, z}, true);
                Add(name, material, {from.x, low, -z}, {to.x, high, from.y}, true);
                Add(name, material, {from.x, low, to.y}, {to.x, high, z}, true);
                return;
            }
            Add(name, material, {-x, low, -z}, {x, high, from.y}, true);
            Add(name, material, {-x, low, to.y}, {x, high, z}, true);
            Add(name, material, {-x, low, from.y}, {from.x, high, to.y}, true);
            Add(name, material, {to.x, low, from.y}, {x, high, to.y}, true);
        }

        std::string text;
    };
}

std::string Room::WriteObjects() const
{
    constexpr float plate = 0.1f, skirtingHeight = 0.12f, skirtingDepth = 0.02f;
    Writer writer;
    writer.AddPlate("Floor", floor, *this, floorHole, -plate, 0);
    writer.AddPlate("Ceiling", ceiling, *this, ceilingHole, size.y - 2 * plate, size.y - plate);

    const float top = size.y - (ceiling.empty() ? 0 : plate);
    const std::pair<Wall, const std::string&> sides[]
        = {{Wall::North, north}, {Wall::East, east}, {Wall::South, south}, {Wall::West, west}};
    for (const auto& [wall, own] : sides)
    {
        const std::string& material = own.empty() ? walls : own;
        const bool isAcross = wall == Wall::North || wall == Wall::South; // runs from west to east
        const bool isFar = wall == Wall::North || wall == Wall::East;
        const float end = isAcross ? size.x / 2 : size.z / 2 - half;
        const float outside = isAcross ? size.z / 2 : size.x / 2;
        const auto add = [&](float from, float to, float low, float high)
        {
            const auto put
                = [&](const char* name, const std::string& what, float depth, float inset, float up, bool isSolid)
            {
                const float a = isFar ? outside - inset - depth : -outside + inset, b = a + depth;
                if (isAcross)
                    writer.Add(name, what, {from, low, a}, {to, up, b}, isSolid);
                else
                    writer.Add(name, what, {a, low, from}, {b, up, to}, isSolid);
            };
            put("Wall", material, half, 0, high, true);
            if (low == 0 && !material.empty() && material != "-")
                put("Skirting", skirting, skirtingDepth, half, std::min(high, skirtingHeight), false);
        };

        std::vector<Opening> gaps;
        std::copy_if(openings.begin(), openings.end(), std::back_inserter(gaps),
            [wall = wall](const Opening& each) { return each.wall == wall; });
        std::sort(gaps.begin(), gaps.end(), [](const Opening& a, const Opening& b) { return a.at < b.at; });
        float from = -end;
        for (const Opening& each : gaps)
        {
            const float left = each.at - each.size.x / 2, right = each.at + each.size.x / 2;
            add(from, left, 0, top);
            add(left, right, 0, each.sill);
            add(left, right, each.sill + each.size.y, top);
            from = right;
        }
        add(from, end, 0, top);
    }
    return "[" + writer.text + "]";
}
