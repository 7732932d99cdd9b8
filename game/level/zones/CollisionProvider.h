#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/Component.h"

class Collider;

// Knows what lies in its volume, whoever carries it, stops it or switches it off there. Each thing stands in the list
// with its first collider.
class CollisionProvider : public Component
{
public:
    void OnWake() override;
    std::vector<Collider*> ActiveColliders() const;
    bool Contains(const SceneObject& object) const; // or the body it belongs to

    Signal<Collider&> OnTriggerEnterHandler, OnTriggerExitHandler;
    Signal<CollisionProvider&, Collider&> OnCurrentTriggerEnterHandler;
    Signal<> OnActiveCollidersListChanged;

private:
    void OnEntered(SceneObject& object);
    void OnLeft(SceneObject& object);
    Occupants _occupants{this};
};
