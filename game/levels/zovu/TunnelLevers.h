#pragma once

#include "game/level/interaction/HighlightableObject.h"
#include "game/levels/earth/street/SewerRide.h"
#include "game/player/IInteractable.h"

class InputSystem;
class InteractableFlow;

enum class LeverType
{
    None = 0,
    SmallLever = 1,
    BigLever = 2
};
BOOST_DESCRIBE_ENUM(LeverType, None, SmallLever, BigLever)

// Falls when it is pulled, and only rattles when it is pulled again.
class Lever : public HighlightableObject, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { Pull(); }
    void UpdateHud() override;
    void ResetLeverRotation();
    bool IsInteracted() const { return _isInteracted; }

    void OnStart() override;

private:
    Task<> Pull();
    Task<> RotateLever();
    Task<> TryRotateLever();
    Task<> Turn(float angle, float seconds); // by that much; the ordered angle is kept, not read back
    void Play(const char* small, const char* big) const;

    float _rotateXAngle = 90; // degrees
    LeverType _type = LeverType::SmallLever;
    bool _canInteractTwice = false, _isInteracted = false, _isRotating = false;
    float _timeToInteractLever = 1; // seconds
    Vector3 _startRotation;
    float _currentAngle = 0;
    Service<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(Lever, (HighlightableObject), (), (),
        (_rotateXAngle, _type, _canInteractTwice, _isInteracted, _timeToInteractLever))
};

// A quest pulls the lever by setting the flow to "Interacted".
class TunnelLeverInteractableFlow : public Component
{
public:
    void OnWake() override;

private:
    void HandleStateChange();
    Ref<InteractableFlow> _interactableFlow;
    Ref<Lever> _lever;
    BOOST_DESCRIBE_CLASS(TunnelLeverInteractableFlow, (), (), (), (_interactableFlow, _lever))
};

struct TunnelObjectDirection
{
    TunnelDirection Direction = TunnelDirection::Forward;
    std::vector<Ref<SceneObject>> Objects;
};
BOOST_DESCRIBE_STRUCT(TunnelObjectDirection, (), (Direction, Objects))

// All main levers together send the tunnel's water forward, the one other sends it back.
class TunnelLeversHandler : public Component
{
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void HandleLever();
    void HandleReversedLever();
    void Apply(TunnelDirection direction);

    std::vector<Ref<Lever>> _levers;
    Ref<Lever> _reversedLever;
    std::vector<TunnelObjectDirection> _blockers, _particleParents;
    std::shared_ptr<Material> _material;
    Ref<TunnelPathHandler> _tunnelPathHandler;
    float _timer = 0;
    BOOST_DESCRIBE_CLASS(TunnelLeversHandler, (), (), (),
        (_levers, _reversedLever, _blockers, _particleParents, _material, _tunnelPathHandler))
};
