#pragma once

#include "engine/physics/Collider.h"

#include <unordered_set>

// Tells others who comes into its triggers: each object once until it leaves.
class ColliderHandler : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    Signal<Collider&> TriggerEnterEvent, TriggerEventExit;

private:
    std::unordered_set<Ref<SceneObject>> _inside;
};
