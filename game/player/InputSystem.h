#pragma once

#include "engine/base/Signal.h"
#include "engine/input/Input.h"

#include <boost/describe/enum.hpp>

// Faces of the special action button.
enum class SpecialButtonStates
{
    Inactive = 0,
    Interact = 1,
    Locked = 2,
    UseKey = 3,
    UseFaucet = 4,
    ReloadGun = 5,
    ReloadTrap = 6,
    Fire = 7,
    Shop = 8,
    Binocular = 9,
    SecretQuest = 10,
    InteractHomeDoor = 11,
    TakeItem = 12
};
BOOST_DESCRIBE_ENUM(SpecialButtonStates, Inactive, Interact, Locked, UseKey, UseFaucet, ReloadGun, ReloadTrap, Fire,
    Shop, Binocular, SecretQuest, InteractHomeDoor, TakeItem)

// Faces of the take-throw button.
enum class ThrowButtonStates
{
    Inactive = 0,
    Throw = 1,
    ViewInfo = 2
};
BOOST_DESCRIBE_ENUM(ThrowButtonStates, Inactive, Throw, ViewInfo)

// Between the HUD's touch controls and whoever acts on them: actions go one way, the faces of the two context buttons
// the other. One per scene.
class InputSystem : public Object
{
public:
    Signal<> OnInteract, OnFire, OnReloadGun, OnReloadTrap, OnThrowStart, OnThrowEnd, OnThrowCancel, OnJump, OnSit,
        OnMrZodShop, OnTerminalShop, OnSecretQuest, OnHomeDoor, OnViewInfo;
    void OnInteractInvoke() { OnInteract.Raise(); }
    void OnFireInvoke() { OnFire.Raise(); }
    void OnReloadGunInvoke() { OnReloadGun.Raise(); }
    void OnReloadTrapInvoke() { OnReloadTrap.Raise(); }
    void OnThrowStartInvoke() { OnThrowStart.Raise(); }
    void OnThrowEndInvoke() { OnThrowEnd.Raise(); }
    void OnThrowCancelInvoke() { OnThrowCancel.Raise(); } // the press ended by itself: nothing flies
    void OnJumpInvoke() { OnJump.Raise(); }
    void OnSitInvoke() { OnSit.Raise(); }
    void OnMrZodShopInvoke() { OnMrZodShop.Raise(); }
    void OnTerminalShopInvoke() { OnTerminalShop.Raise(); }
    void OnSecretQuestInvoke() { OnSecretQuest.Raise(); }
    void OnHomeDoorInvoke() { OnHomeDoor.Raise(); }
    void OnViewInfoInvoke() { OnViewInfo.Raise(); }

    // Every write is told, also a repeated one.
    void SetSpecialButtonState(SpecialButtonStates state) { OnSpecialButtonStateChange.Raise(state); }
    ThrowButtonStates ThrowButtonState() const { return _throwButtonState; }
    void SetThrowButtonState(ThrowButtonStates state) { OnThrowButtonStateChange.Raise(_throwButtonState = state); }
    Signal<SpecialButtonStates> OnSpecialButtonStateChange;
    Signal<ThrowButtonStates> OnThrowButtonStateChange;

    float JoystickX() const { return Input::GetAxis("Horizontal"); }
    float JoystickY() const { return Input::GetAxis("Vertical"); }

private:
    ThrowButtonStates _throwButtonState = ThrowButtonStates::Inactive;
};
