#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Renderer.h"
#include "game/core/audio/AudioEventSystem.h"

class CollisionProvider;
class InteractableFlow;

struct LightingData
{
    Ref<Renderer> renderer;
    std::vector<std::shared_ptr<Material>> offMaterials, onMaterials;
};
BOOST_DESCRIBE_STRUCT(LightingData, (), (renderer, offMaterials, onMaterials))

// The light of the workshop under the stairs: its switch changes what the lamps and everything near them wear.
class RidazizuBasementLightingController : public Component
{
public:
    InteractableFlow& Interactable() const { return *interactable; }
    void OnWake() override;

private:
    void HandleStateChange();

    Ref<InteractableFlow> interactable; // "On" or "Off"
    std::vector<LightingData> objectLightingData;
    BOOST_DESCRIBE_CLASS(RidazizuBasementLightingController, (), (), (), (interactable, objectLightingData))
};

// Once its lever has been pulled, the garage opens for whoever comes and shuts behind the last who leaves.
class RidazizuGarageDoorController : public Component
{
public:
    void OnWake() override;

private:
    void HandleInteracted();
    void HandleStateChange();
    void StopListening();
    void ArmTrigger();
    void Open(Collider&) { SetOpen(true); }
    void Close(Collider&);
    void SetOpen(bool isOpen);
    Routine PullLever();

    Ref<InteractableFlow> interactable; // "Open" once pulled
    Ref<ClipPlayer> leverAnimation;
    Ref<Animator> doorAnimator;
    float animationDelay = 0; // seconds from the pull to the first opening
    Ref<CollisionProvider> trigger;
    ClipHolderPointer _sound;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(
        RidazizuGarageDoorController, (), (), (), (interactable, leverAnimation, doorAnimator, animationDelay, trigger))
};

// Lets the truck down from its lift.
class RidazizuLeverTruckLiftController : public Component
{
public:
    void OnWake() override;

private:
    void HandleInteracted();
    void HandleStateChange();

    Ref<InteractableFlow> interactable; // "Down", or "Disabled": nobody can pull it
    Ref<ClipPlayer> leverAnimation;
    Ref<Transform> _leverHandler, _truckTransform;
    Vector3 _truckTargetPos{0, -2.5f, 2}, _truckTargetRot{0, 90, -30}; // beside its parent, degrees
    BOOST_DESCRIBE_CLASS(RidazizuLeverTruckLiftController, (), (), (),
        (interactable, leverAnimation, _leverHandler, _truckTransform, _truckTargetPos, _truckTargetRot))
};
