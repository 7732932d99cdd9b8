#pragma once

#include "game/ai/drones/ProbeAI.h"

class EnergyCellSpawner;
class EnergyCellView;
struct PatrolPoints;

// Carries an energy cell through the space port. It can be taken from it while it is out of order.
class DroneCargoAI : public ProbeAI
{
public:
    void ParalyzeDrone(StunType type) override;
    void ReturnDroneToPatrollingState() override;
    void HandleWorldItemHit(WorldItem& item) override;
    void HandleReach(); // for the cell, while the drone holds it
    void OnPop() override;
    void OnPush() override;

private:
    Task<> TakeOff();
    bool HasCargo() const;
    void LetGo();
    void TakeHold();

    Ref<SceneObject> energyCellRoot; // the cell hangs here
    Ref<EnergyCellView> _energyCellView;
    Service<EnergyCellSpawner> _energyCellSpawner{this};
    Service<PatrolPoints> _patrolPoints{this};
    int _departures = 0; // from its pool
    BOOST_DESCRIBE_CLASS(DroneCargoAI, (ProbeAI), (), (), (energyCellRoot))
};
