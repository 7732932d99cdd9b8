/*
 * Holds the settings and state of a floor that shocks whoever can be hurt by traps, both as it
 * goes live and as they step on it.
 */
#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"

class DifficultyDataHolder;

// A floor that is live for a moment, again and again.
class ElectricFloorController : public Component
{
public:
    ElectricFloorController();
    bool IsActive() const { return _isActive; }
    void OnEnable() override;

private:
    Routine Work();
    void Shock(SceneObject& target);
    void SetLive(bool isLive);
    void Enter(SceneObject& target);

    Ref<SceneObject> _particlesObject;
    float _activeTime = 1, _nonActiveTime = 3; // seconds
    // Set by SetLive together with the particles; Enter reads it to decide on a shock.
    bool _isActive = false;
    Occupants _enteredTargets;
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    BOOST_DESCRIBE_CLASS(ElectricFloorController, (), (), (), (_particlesObject, _activeTime, _nonActiveTime))
};
