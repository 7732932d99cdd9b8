#pragma once

#include "engine/physics/Occupants.h"
#include "engine/scene/Component.h"

class PlayerInteractSystem;
class QuestObject;

// Tells others who comes into its volume and who leaves: the player, enemies, and quest objects. What the player
// carries counts only once he throws it down inside.
class ZoneTrigger : public Component
{
public:
    void OnWake() override;

    Signal<QuestObject&> OnObjectInZone, OnObjectExitZone;
    Signal<> OnPlayerInZone, OnPlayerExitZone, OnRidazizuInZone, OnRidazizuExitZone;

private:
    void OnEntered(SceneObject& object);
    void OnLeft(SceneObject& object);
    void OnThrown(SceneObject& object);
    bool IsInHands(const SceneObject& object) const;
    OptionalService<PlayerInteractSystem> _playerInteractSystem{this};
    Occupants _occupants{this};
};
