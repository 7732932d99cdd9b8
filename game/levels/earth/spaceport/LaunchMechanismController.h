#pragma once

#include "engine/animation/Animator.h"
#include "game/player/IInteractable.h"

class ChestInventoryController;
class InputSystem;
class Level3ProgressDataHolder;
struct IAudioSystem;

// A small triangular box beside the hub's chest.
class HubBoxView : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override { OnInteracted.Raise(); }
    void UpdateHud() override { OnUpdatedHud.Raise(); }
    void PlayOpenSound();
    void PlayCloseSound();
    Signal<> OnUpdatedHud;

private:
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(HubBoxView, (), (PlayOpenSound, PlayCloseSound), (), ())
};

// The greenhouse's launch mechanism: it unlocks the chest once the player has the alien tablet, and works the box's
// cap.
class LaunchMechanismController : public Component
{
public:
    void UnlockChest();
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void HandleHubBoxInteract();
    void UpdateHudForHubBox();

    Ref<HubBoxView> _hubBoxView;
    Ref<Transform> _triangleChestCap;
    float _localCapOpenedRotation = -160; // degrees
    Ref<Animator> _mainAnimator;
    bool _isTriangleChestOpened = false;
    Vector3 _closedCapRotation;
    OptionalService<Level3ProgressDataHolder> _progressDataHolder{this};
    OptionalService<ChestInventoryController> _chestInventoryController{this};
    OptionalService<InputSystem> _inputSystem{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(
        LaunchMechanismController, (), (), (), (_hubBoxView, _triangleChestCap, _localCapOpenedRotation, _mainAnimator))
};
