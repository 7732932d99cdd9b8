#pragma once

#include "engine/animation/Tween.h"
#include "engine/scene/SceneReader.h"
#include "game/level/furniture/IChest.h"
#include "game/player/IInteractable.h"

class GlobalDataHolder;
class InputSystem;
struct IWindowHandler;

// Where the player stores what he doesn't carry.
class Chest : public Component, public IInteractable, public IChest
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    void AnimateOpen() override;
    void AnimateClose() override;

    bool IsInteracted = false; // used at least once
    Signal<> OnChestOpened, OnChestClosed; // the lid begins to move

private:
    void Turn(const Vector3& degrees, float seconds);

    Ref<Transform> chestTopHolder; // the lid
    bool _reverseAngle = false;
    Tween _lid;
    Service<IWindowHandler> _windowHandler{this};
    Service<InputSystem> _input{this};
    Service<GlobalDataHolder> _globalDataHolder{this};
    BOOST_DESCRIBE_CLASS(Chest, (), (), (), (chestTopHolder, _reverseAngle))
};
