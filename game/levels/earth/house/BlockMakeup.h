#pragma once

#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneReader.h"

struct BlockShape
{
    std::shared_ptr<Mesh> mesh, to; // another in its place
    int blocks = 0; // along its longest side; 0: as many as suit it
};
BOOST_DESCRIBE_STRUCT(BlockShape, (), (mesh, to, blocks))

struct MaterialReplacement
{
    std::shared_ptr<Material> from, to;
    Color color; // tints the new one
    bool onlyBuilt = false; // not of plain boxes: what is built of blocks has no inside to look into
};
BOOST_DESCRIBE_STRUCT(MaterialReplacement, (), (from, to, color, onlyBuilt))

struct BlockRoom
{
    std::string name; // of the object that the room stands round
    Color walls, floor, ceiling;
};
BOOST_DESCRIBE_STRUCT(BlockRoom, (), (name, walls, floor, ceiling))

// Shows its level as if it were built of blocks: all that stands in it when it begins is made of cubes, and wears the
// listed materials, or its own in coarse pixels. So both make-ups of the house are the same files.
class BlockMakeup : public Component
{
public:
    void OnWake() override;

private:
    using MaterialPtr = std::shared_ptr<Material>;
    const MaterialPtr& Tinted(const MaterialPtr& material, const Color& color);
    MaterialPtr Coarse(const MaterialPtr& material);
    MaterialPtr Replace(const MeshRenderer& renderer, const MaterialPtr& material);
    std::shared_ptr<Mesh> Build(const MeshRenderer& renderer);

    MaterialPtr wall, floor; // of all rooms, in their colours
    std::vector<BlockRoom> rooms;
    std::vector<MaterialReplacement> materials;
    std::vector<BlockShape> shapes; // of those that want their own
    std::vector<Ref<SceneObject>> unchanged; // they keep their shapes
    std::map<std::pair<MaterialPtr, std::array<float, 3>>, MaterialPtr> _tinted;
    std::map<MaterialPtr, MaterialPtr> _coarse;
    std::map<std::pair<std::shared_ptr<Mesh>, std::array<int, 3>>, std::shared_ptr<Mesh>> _built;
    BOOST_DESCRIBE_CLASS(BlockMakeup, (), (), (), (wall, floor, rooms, materials, shapes, unchanged))
};
