#pragma once

#include "game/level/doors/DoorBase.h"

class Animator;

// Opens by one authored clip, whose last event calls OnDoorAnimationEnd.
class DoorWithAnimation : public DoorBase
{
public:
    void Open() override;
    void Close() override {}
    void SetLocked() override {}
    void OnDoorAnimationEnd();

    void OnWake() override;

protected:
    void DoInteract() override { Open(); }

private:
    Ref<Animator> _doorAnimator;
    BOOST_DESCRIBE_CLASS(DoorWithAnimation, (DoorBase), (OnDoorAnimationEnd), (), (_doorAnimator))
};

// Isn't there any more once its lock is open. Only the lock can be used.
class DoorVanishing : public DoorBase
{
public:
    void Interact() override {}
    void Open() override;
    void Close() override; // once nobody stands in it
    void SetLocked() override { Close(); }
    void SetUnlocked() override;

protected:
    void DoInteract() override {}

private:
    Task<> Return();
    bool IsFree() const;
    bool _isWanted = true;
    BOOST_DESCRIBE_CLASS(DoorVanishing, (DoorBase), (), (), ())
};

// Only says that it is locked.
class DoorDummyLocked : public Component, public IInteractable
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;

private:
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(DoorDummyLocked, (), (), (), ())
};
