#pragma once

#include "engine/base/Math.h"
#include "engine/frame/Frame.h"

class ItemsReferencesMediator;
class PlayerAnimation;
class PlayerInteractCollider;
class PlayerInteractItem;
class PlayerInteractSystem;
class PlayerStateHolder;
class SceneObject;

// The throw of what the hands hold, from swinging back until the next one of its kind is at hand. Everybody else asks
// the hands for it (PlayerInteractSystem).
class PlayerThrow : public Object
{
public:
    PlayerThrow(PlayerInteractSystem& hands, PlayerStateHolder& playerStateHolder,
        PlayerInteractCollider& playerInteractCollider, PlayerInteractItem& playerInteractItem,
        PlayerAnimation& playerAnimation, ItemsReferencesMediator& itemsReferencesMediator);

    void Enable() { _cancellationTokenSource = {}; }
    void Disable(); // with the player component: what is about to fly falls
    bool IsBegun() const { return bool(_itemToDrop); } // but the hand is still closed
    void HandleHeldItem(const SceneObject* item); // something else came into the hands

    bool Begin(float powerMultiplier); // false: refused
    Task<> OpenHand();
    Task<> LetFall(std::function<void()> onThrown);

private:
    void Abandon();
    Task<> Supply(Ref<SceneObject> thrown);

    PlayerInteractSystem& _hands;
    PlayerStateHolder& _playerStateHolder;
    PlayerInteractCollider& _playerInteractCollider;
    PlayerInteractItem& _playerInteractItem;
    PlayerAnimation& _playerAnimation;
    ItemsReferencesMediator& _itemsReferencesMediator;
    Ref<SceneObject> _itemToDrop;
    float _throwPowerMultiply = 0;
    Vector3 _aim; // the point that he looked at when he let go of the button
    Cancellation _cancellationTokenSource; // of the supply
};
