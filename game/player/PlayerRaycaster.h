#pragma once

#include "engine/frame/Frame.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/SceneObject.h"

class AsyncProcessor;

// Finds what the player looks at and could use. It looks every few frames and tells only what changes.
class PlayerRaycaster : public Object
{
public:
    using Test = std::function<bool(SceneObject*)>;

    PlayerRaycaster(const LayerMask& layerMask, AsyncProcessor& asyncProcessor);
    void Inject() { SetEnabled(true); }
    void Start(Test targetValidation, Test targetReset);

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool isEnabled);
    void ResetFoundTarget();
    bool IsTargetValid(SceneObject* target) const { return _targetValidation && _targetValidation(target); }
    bool NeedResetTarget(SceneObject* target); // what the HUD shows of it has changed

    Signal<> OnTarget, OffTarget, OnMyHomeDoor, Enabled, Disabled, HackedGameZoneHit;
    Ref<SceneObject> FoundTarget, PreviousTarget;

private:
    Routine Look();
    void LookAhead();
    void LookDown();

    LayerMask _layerMask;
    AsyncProcessor& _asyncProcessor;
    std::shared_ptr<Work> _loop;
    Test _targetValidation, _targetReset;
    float _rayLength;
    int _framesPerRaycast = 10;
    bool _enabled = false, _canGravityGunGrabTarget = false, _isTargetHighlightable = false;
};
