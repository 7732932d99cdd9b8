#pragma once

#include "engine/animation/Tween.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/ui/framework/View.h"

enum class ItemType;

class BackpackItem;
class CollisionProvider;
class ItemsHolder;
class ItemsReferencesMediator;
class PlayerInteractSystem;
class Pot;
struct IInventoryProvider;

// A part of a stove that opens and closes: its door, a knob.
class StoveInteractablePart : public Component
{
public:
    ::InteractableFlow& InteractableFlow() const { return *interactableFlow; }
    bool IsOpened() const;
    void PlayInteraction(); // opens what is closed, closes what is open
    virtual void SetState(bool isOpened);
    void SetInteractable(bool isInteractable) { interactableFlow->SetEnabled(isInteractable); }

private:
    void Animate(const Vector3& rotation);

    Vector3 openedRotation, closedRotation; // local angles
    float rotationDuration = 0.4f; // seconds
    Ref<::InteractableFlow> interactableFlow;
    Tween _turning;
    BOOST_DESCRIBE_CLASS(
        StoveInteractablePart, (), (), (), (openedRotation, closedRotation, rotationDuration, interactableFlow))
};

// A knob with its flame, and the place above it.
class StoveHandle : public StoveInteractablePart
{
public:
    void OnWake() override;
    void SetState(bool isOpened) override;
    bool IsItemInHeatingTrigger(const SceneObject& item) const;
    Transform& HeatingRoot() const;

private:
    Ref<SceneObject> controlledEffect;
    Ref<CollisionProvider> heaterTrigger;
    BOOST_DESCRIBE_CLASS(StoveHandle, (StoveInteractablePart), (), (), (controlledEffect, heaterTrigger))
};

// A piece of furniture, on which a quest has the player melt a capsule in a pot.
class Stove : public View
{
public:
    void StartWork(); // the quest begins
    void StopWork();
    void Interact(StoveInteractablePart* source); // null: the stove itself
    void SetInteractable(bool isInteractable);

    void OnWake() override;

private:
    Task<> PlaceItems(Ref<StoveInteractablePart> source);
    bool IsPotInPlace() const;
    StoveHandle& ChooseBurner() const;
    // Out of the inventory into the socket; none when there is none.
    Task<Ref<BackpackItem>> TryPlaceItem(ItemType type, Ref<Transform> destination);
    Task<> Cook();
    Task<> Complete();

    std::vector<Ref<StoveHandle>> handles;
    Ref<StoveInteractablePart> door;
    Ref<InteractableFlow> interactable; // the stove itself: tells how far the cooking is
    float heatingEffectDuration = 5, heatingEffectPostDelay = 2; // seconds

    bool _questActive = false;
    bool _isBusy = false; // something is on its way onto the stove, or cooks
    Ref<Pot> _placedPotItem;
    Ref<BackpackItem> _placedCapsuleItem;
    Ref<StoveHandle> _placedPotLocation;

    Service<ItemsHolder> _itemsHolder{this};
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<PlayerInteractSystem> _playerInteractSystem{this};
    BOOST_DESCRIBE_CLASS(Stove, (View), (StartWork, StopWork), (),
        (handles, door, interactable, heatingEffectDuration, heatingEffectPostDelay))
};
