/*
 * Switches two sets of renderers against each other, and the occlusion portals with the detailed
 * one. The signal comes either from the base class's player sphere or from an external trigger,
 * never both, and both routes end in SetDetailLevel. A change asked for during a physics step
 * waits for the end of the frame; others are applied at once.
 */
#include "game/level/props/CustomLODGroup.h"

#include "engine/physics/Physics.h"
#include "engine/render/LevelOfDetail.h"
#include "engine/render/OcclusionPortal.h"

REGISTER_COMPONENT(CustomLODGroup)
REGISTER_COMPONENT(CustomLODGroupDelayedLoad)

namespace
{
    constexpr double loadDelay = 2; // seconds

    // Keeps the first find of each renderer, since listing an object together with its own child
    // would bring the child's renderers twice.
    std::vector<Ref<Renderer>> RenderersOf(const std::vector<Ref<SceneObject>>& objects)
    {
        std::vector<Ref<Renderer>> found;
        for (const Ref<SceneObject>& object : objects)
            if (object)
                for (Renderer* each : object->FindAllInChildren<Renderer>())
                    if (std::find(found.begin(), found.end(), each) == found.end())
                        found.emplace_back(each);
        return found;
    }
}

void CustomLODGroup::Bake()
{
    _zeroLevelDetailRenderers = RenderersOf(zeroLevelDetailObjects);
    _firstLevelDetailRenderers = RenderersOf(firstLevelDetailObjects);
}

void CustomLODGroup::OnWake()
{
    // Lists that were stored with the scene are kept; one filled list is enough to prevent baking.
    if (_zeroLevelDetailRenderers.empty() && _firstLevelDetailRenderers.empty())
        Bake();
}

// The bias scales the radius before the minimum applies: 80 metres at bias 0.5 give 40, which
// minimalRadius raises to 50.
void CustomLODGroup::OnStart() { SetRadius(std::max(Radius() * LevelOfDetail::GetBias(), minimalRadius)); }

void CustomLODGroup::OnEnable()
{
    if (!_useExternalCollider)
        return PlayerSphereTriggerBehaviour::OnEnable();
    if (!_boxCollider)
        return;
    _boxCollider->TriggerEntered.Add(this, &CustomLODGroup::TargetOnTriggerEntered);
    _boxCollider->TriggerExit.Add(this, &CustomLODGroup::TargetOnTriggerExit);
}

void CustomLODGroup::OnFrame()
{
    if (!_useExternalCollider)
        PlayerSphereTriggerBehaviour::OnFrame();
}

void CustomLODGroup::OnDisable()
{
    if (!_useExternalCollider)
        return PlayerSphereTriggerBehaviour::OnDisable();
    if (!_boxCollider)
        return;
    _boxCollider->TriggerEntered.Remove(this, &CustomLODGroup::TargetOnTriggerEntered);
    _boxCollider->TriggerExit.Remove(this, &CustomLODGroup::TargetOnTriggerExit);
}

void CustomLODGroup::SetDetailLevel(bool zeroDetailLevel)
{
    // Noted before the early return, so that a waiting switch takes the latest wish: entering and
    // leaving within one physics step ends with the simple level.
    _wantedLevel = zeroDetailLevel;
    // _zeroDetailLevel is empty until a level has been applied, so the first call gets through
    // whichever level it asks for.
    if (_isDelayed || _zeroDetailLevel == zeroDetailLevel)
        return;
    if (Physics::IsInFixedStep())
        SetDetailLevelInternalDelayed();
    else
        SetDetailLevelInternal(zeroDetailLevel);
}

Task<> CustomLODGroup::SetDetailLevelInternalDelayed()
{
    _isDelayed = true;
    co_await EndOfFrame();
    // Cleared before the switch, so that later calls are no longer just noted.
    _isDelayed = false;
    SetDetailLevelInternal(_wantedLevel);
}

void CustomLODGroup::SetDetailLevelInternal(bool zeroDetailLevel)
{
    Enable(_zeroLevelDetailRenderers, zeroDetailLevel);
    Enable(_firstLevelDetailRenderers, !zeroDetailLevel);
    for (const Ref<OcclusionPortal>& each : occlusionPortals)
        if (each)
            each->isOpen = zeroDetailLevel;
    _zeroDetailLevel = zeroDetailLevel;
}

void CustomLODGroup::Enable(const std::vector<Ref<Renderer>>& renderers, bool isEnabled)
{
    for (const Ref<Renderer>& each : renderers)
        if (each)
            each->SetEnabled(isEnabled);
}

Routine CustomLODGroupDelayedLoad::EnableLater()
{
    co_await Seconds(loadDelay);
    for (const Ref<CustomLODGroup>& each : _customLODGroups)
        if (each)
            each->SetEnabled(true);
}
