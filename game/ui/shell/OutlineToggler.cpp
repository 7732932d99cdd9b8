/*
 * Switches an outline on and off by appending one more material to the shared materials of
 * renderers and taking it out again. OutlineToggler does this with its own material, or shows a
 * special object instead; SpecialOutlineToggler appends an authored material and also swaps others
 * by a table of pairs. What was touched is remembered in _outlined and _swapped, and switching off
 * undoes just that. OutlineOn starts with OutlineOff, so calling it twice doesn't stack two
 * outlines.
 */
#include "game/ui/shell/OutlineToggler.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(OutlineToggler)
REGISTER_COMPONENT(SpecialOutlineToggler)

namespace
{
    constexpr const char *shaderName = "Custom/SimpleLitOutline", *speedName = "_OutlineSpeed";

    // Adds the material behind those of the thing's parts, and remembers where.
    void Add(const std::shared_ptr<Material>& material, const std::vector<Ref<Renderer>>& authored,
        const SceneObject& object, std::vector<Ref<Renderer>>& outlined)
    {
        std::vector<Ref<Renderer>> renderers = authored;
        // The search happens at this moment, so a child added later has no outline until the next
        // OutlineOn.
        if (renderers.empty())
            for (Renderer* each : object.FindAllInChildren<Renderer>())
                renderers.emplace_back(each);
        for (const Ref<Renderer>& each : renderers)
            if (each)
            {
                auto materials = each->GetSharedMaterials();
                materials.push_back(material);
                each->SetSharedMaterials(std::move(materials));
                each->allowsOcclusion = false;
                outlined.push_back(each);
            }
    }

    void Remove(const std::shared_ptr<Material>& material, std::vector<Ref<Renderer>>& outlined)
    {
        // The list is emptied before the loop, so a second Remove finds nothing to do.
        for (const Ref<Renderer>& each : std::exchange(outlined, {}))
            if (each)
            {
                auto materials = each->GetSharedMaterials();
                // Found by identity and not by position, so materials that others changed or added
                // meanwhile stay: {A, outline, B} becomes {A, B}.
                std::erase(materials, material);
                each->SetSharedMaterials(std::move(materials));
                each->allowsOcclusion = true;
            }
    }
}

const std::shared_ptr<Material>& OutlineToggler::OutlineMaterial()
{
    // Made at first need and then kept, because Remove can only find the very object that Add
    // appended.
    if (_material == nullptr)
    {
        // With a special object that has a renderer, SetSpeed has to act on the material seen
        // there, so that one is taken instead of a new one.
        const Renderer* special = specialOutlineObject ? specialOutlineObject->Find<Renderer>() : nullptr;
        _material
            = special != nullptr ? special->GetSharedMaterial() : std::make_shared<Material>(*Shader::Find(shaderName));
    }
    return _material;
}

void OutlineToggler::OutlineOn()
{
    // On a switched-off object nothing changes at all, not even an outline that is already on.
    if (!GetObject().IsActiveSelf())
        return;
    // Must come before IsActive is set, since OutlineOff sets it to false.
    OutlineOff();
    IsActive = true;
    if (specialOutlineObject)
        specialOutlineObject->SetActive(true);
    else
        Add(OutlineMaterial(), renderers, GetObject(), _outlined);
}

void OutlineToggler::OutlineOff()
{
    IsActive = false;
    // _material may still be null here, but then _outlined is empty and Remove has nothing to do.
    if (specialOutlineObject)
        specialOutlineObject->SetActive(false);
    else
        Remove(_material, _outlined);
}

void OutlineToggler::SetOutlineStatic() { SetSpeed(0); }

void OutlineToggler::SetOutlineDynamic() { SetSpeed(1); }

void OutlineToggler::SetSpeed(float speed)
{
    // Asking for the material creates it if need be, so a speed set before the first OutlineOn is
    // kept for it.
    if (OutlineMaterial() != nullptr)
        _material->SetFloat(speedName, speed);
}

void SpecialOutlineToggler::OutlineOn()
{
    if (!GetObject().IsActiveSelf())
        return;
    OutlineOff();
    Add(specialOutlineMat, renderers, GetObject(), _outlined);
    for (const Ref<Renderer>& each : swapMatsRends)
        if (each)
            Swap(*each);
}

void SpecialOutlineToggler::OutlineOff()
{
    // The outline was appended behind the renderer's other materials, so taking it out first
    // leaves the slots noted by Swap where they were.
    Remove(specialOutlineMat, _outlined);
    for (const Swapped& each : std::exchange(_swapped, {}))
        if (each.renderer)
        {
            auto materials = each.renderer->GetSharedMaterials();
            // A slot that shows something else by now was changed by others and is left alone; the
            // size check covers a renderer that has fewer materials than before.
            if (each.slot < materials.size() && materials[each.slot] == each.shown)
                materials[each.slot] = each.own;
            each.renderer->SetSharedMaterials(std::move(materials));
        }
}

void SpecialOutlineToggler::Swap(Renderer& renderer)
{
    auto materials = renderer.GetSharedMaterials();
    for (std::size_t slot = 0; slot < materials.size(); ++slot)
    {
        // Kept before the pairs run, because several can apply to one slot. With the pairs A to B
        // and B to A, a slot with A ends as A again, and nothing is recorded.
        const std::shared_ptr<Material> own = materials[slot];
        for (const MaterialPair& pair : matPairs)
            if (materials[slot] == pair.origMaterail)
                materials[slot] = pair.swapMaterial;
        if (materials[slot] != own)
            _swapped.push_back({renderer, slot, own, materials[slot]});
    }
    renderer.SetSharedMaterials(std::move(materials));
}
