/*
 * Puts a mesh into the scene: which materials it wears by default, how much room it takes and
 * whether it is running. Running renderers are in one shared list, and each knows its place there,
 * so leaving it needs no search.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(MeshRenderer)

static std::vector<MeshRenderer*> running;

const std::vector<MeshRenderer*>& MeshRenderer::All() { return running; }

// One material per part, in the order of the parts. Without a mesh or parts the base class
// decides.
std::vector<std::shared_ptr<Material>> MeshRenderer::GetDefaultMaterials() const
{
    std::vector<std::shared_ptr<Material>> materials;
    if (_mesh != nullptr)
        for (const Mesh::Part& part : _mesh->GetParts())
            materials.push_back(
                part.material.empty() ? Renderer::GetDefaultMaterials()[0] : Assets::Load<Material>(part.material));
    return materials.empty() ? Renderer::GetDefaultMaterials() : materials;
}

void MeshRenderer::SetMesh(std::shared_ptr<Mesh> mesh)
{
    _mesh = std::move(mesh);
    // Comes after the mesh is stored, since the defaults are read from it.
    DefaultMaterialsChanged();
}

void MeshRenderer::OnEnable()
{
    _place = running.size();
    running.push_back(this);
}

void MeshRenderer::OnDisable()
{
    // The last one moves into the gap, so the order of the list changes. For the last one itself
    // this changes nothing before the pop.
    running.back()->_place = _place;
    running[_place] = running.back();
    running.pop_back();
}

Bounds MeshRenderer::GetBounds() const
{
    const Transform& transform = GetTransform();
    if (_mesh == nullptr)
        return {transform.GetPosition(), transform.GetPosition()};
    const Bounds& local = _mesh->GetBounds();
    const Vector3 centre = transform.TransformPoint(local.Center());
    // The turned half axes are added up without their signs, which gives the upright box around
    // the turned one. A unit cube turned 45 degrees about y reaches 0.707 along x and z and 0.5
    // along y.
    const Vector3 half = transform.GetScale() * local.Size() * 0.5f;
    const Quaternion& turn = transform.GetRotation();
    const Vector3 x = turn * Vector3{half.x, 0, 0}, y = turn * Vector3{0, half.y, 0}, z = turn * Vector3{0, 0, half.z};
    const Vector3 reach{std::abs(x.x) + std::abs(y.x) + std::abs(z.x), std::abs(x.y) + std::abs(y.y) + std::abs(z.y),
        std::abs(x.z) + std::abs(y.z) + std::abs(z.z)};
    return {centre - reach, centre + reach};
}
