#pragma once

#include "engine/physics/Physics.h"

// Tells that its object has struck something, enemies apart.
class CollisionDetectorHelper : public Component
{
public:
    void OnContact(const Contact& contact) override
    {
        if (contact.object.tag != "Enemy")
            OnCollisionTriggered.Raise();
    }

    Signal<> OnCollisionTriggered;
};
