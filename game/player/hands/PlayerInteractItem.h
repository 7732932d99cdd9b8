#pragma once

#include "engine/frame/Frame.h"

enum class ItemType;

class BackpackItem;
class Camera;
class ItemsHolder;
class ItemsReferencesMediator;
class SceneObject;
class Transform;
struct Vector3;

// What the hands do to the held object itself.
class PlayerInteractItem : public Object
{
public:
    PlayerInteractItem(ItemsHolder& itemsHolder, ItemsReferencesMediator& itemsReferencesMediator);
    void SetMainCamera(Camera* mainCamera);
    Camera* MainCamera() const { return _mainCamera.Get(); }

    void FireTakeInHandsEvent(SceneObject& item);
    void FireRemoveFromHandsEvent(SceneObject& item);
    void NotifyItemThrown(SceneObject& item);

    // The mark that tells which item of the inventory is held.
    void AddInHandsAttribute(SceneObject& item);
    void ClearInHandsAttribute();
    void RemoveInHandsAttribute(SceneObject* item);

    Vector3 GetAim() const; // the point that the player looks at
    Vector3 GetThrowDirection(const SceneObject& item, const Vector3& aim) const;
    // What is held reaches through a wall that the player stands at; let go, it has to stay on his side.
    void KeepBeforeWalls(SceneObject& item) const;
    static bool KeepBeforeWalls(SceneObject& item, const Vector3& eye); // true: it was moved
    static void PutDown(SceneObject& item); // onto the ground beneath it, without a sound
    void ThrowItem(SceneObject& item, const Vector3& direction, float power);
    void OnItemCleared(SceneObject& item, Transform* parking);

    // Kinds that are thrown by the dozen: the next one, from belt or backpack. Empty: none left, or another kind.
    Task<Ref<BackpackItem>> GetItemToSetInHands(Ref<SceneObject> thrown);
    Task<Ref<BackpackItem>> GetAvailabilityResourceForReuse(ItemType type);

    float throwForce = 30; // impulse at power 1
    float nearestAim = 1.5f, farthestAim = 30; // metres from the eyes

private:
    ItemsHolder& _itemsHolder;
    ItemsReferencesMediator& _itemsReferencesMediator;
    Ref<Camera> _mainCamera;
};
