#pragma once

#include "game/level/props/TriggerBehaviour.h"

class OcclusionPortal;
class Renderer;

// Large scenery that shows all its detail, and what lies behind its portals, only while the player is near; from afar
// it shows something simpler.
class CustomLODGroup : public WorldObjects::PlayerSphereTriggerBehaviour
{
public:
    void SetDetailLevel(bool zeroDetailLevel); // true: all detail
    void SetDetailLevel() { SetDetailLevel(CalculateIsInZone()); }
    void Bake(); // finds the renderers of both levels, those of active objects

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

protected:
    void TargetOnTriggerEntered() override { SetDetailLevel(true); }
    void TargetOnTriggerExit() override { SetDetailLevel(false); }

private:
    Task<> SetDetailLevelInternalDelayed();
    void SetDetailLevelInternal(bool zeroDetailLevel);
    static void Enable(const std::vector<Ref<Renderer>>& renderers, bool isEnabled);

    bool _useExternalCollider = false; // follows that trigger instead of the player's distance
    Ref<WorldObjects::TriggerBehaviour> _boxCollider;
    std::vector<Ref<SceneObject>> zeroLevelDetailObjects, firstLevelDetailObjects;
    std::vector<Ref<OcclusionPortal>> occlusionPortals;
    float minimalRadius = 50; // metres, whatever the quality setting makes of the authored radius
    std::vector<Ref<Renderer>> _zeroLevelDetailRenderers, _firstLevelDetailRenderers; // none: baked when it wakes
    std::optional<bool> _zeroDetailLevel; // as shown
    bool _wantedLevel = false, _isDelayed = false;

    BOOST_DESCRIBE_CLASS(CustomLODGroup, (WorldObjects::PlayerSphereTriggerBehaviour), (), (),
        (_useExternalCollider, _boxCollider, zeroLevelDetailObjects, firstLevelDetailObjects, occlusionPortals,
            minimalRadius, _zeroLevelDetailRenderers, _firstLevelDetailRenderers))
};

// Switches groups on a little after the level has begun.
class CustomLODGroupDelayedLoad : public Component
{
public:
    void OnStart() override { StartRoutine(EnableLater()); }

private:
    Routine EnableLater();

    std::vector<Ref<CustomLODGroup>> _customLODGroups;
    BOOST_DESCRIBE_CLASS(CustomLODGroupDelayedLoad, (), (), (), (_customLODGroups))
};
