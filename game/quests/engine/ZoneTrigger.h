#pragma once

#include "engine/scene/Component.h"

// Tells others when the player or an enemy comes into its volume and when he leaves.
class ZoneTrigger : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    Signal<> OnPlayerInZone, OnPlayerExitZone, OnRidazizuInZone, OnRidazizuExitZone;
};
