#pragma once

#include "engine/render/MeshRenderer.h"

struct MeshReplacement
{
    std::shared_ptr<Mesh> from, to;
};
BOOST_DESCRIBE_STRUCT(MeshReplacement, (), (from, to))

// Shows its level as if it were built of blocks: coarse pixels on everything that stands in it when it begins, and
// square shapes in place of the listed ones. So both make-ups of the house are the same files.
class BlockMakeup : public Component
{
public:
    void OnWake() override;

private:
    std::shared_ptr<Material> Coarse(const std::shared_ptr<Material>& material);

    std::vector<MeshReplacement> meshes;
    std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> _materials;
    BOOST_DESCRIBE_CLASS(BlockMakeup, (), (), (), (meshes))
};
