#pragma once

#include "game/ai/drones/ProbeAI.h"
#include "game/level/locks/LockBase.h"

struct PatrolPointSet // joins the route when the lock opens
{
    Ref<LockBase> lockComponent;
    std::vector<Ref<Transform>> patrolPoints;
};
BOOST_DESCRIBE_STRUCT(PatrolPointSet, (), (lockComponent, patrolPoints))

struct AlienProbeBasementPatrolPointData
{
    Ref<ProbeAI> probeAlien;
    std::vector<PatrolPointSet> patrolPointSets;
    std::vector<Ref<Transform>> defaultPatrolPoints;
};
BOOST_DESCRIBE_STRUCT(AlienProbeBasementPatrolPointData, (), (probeAlien, patrolPointSets, defaultPatrolPoints))

// Gives a placed drone its route, which grows with the locks that are opened, and lets it take off.
class AlienProbeBasementPatrolPointModel : public Implements<IDisposable>
{
public:
    explicit AlienProbeBasementPatrolPointModel(AlienProbeBasementPatrolPointData& data);
    static void Install(
        Container& container, AlienProbeBasementPatrolPointData& data); // without a drone: only the data
    void Dispose() override;

private:
    Routine StartProbe();

    Ref<ProbeAI> _probeAlien;
    std::vector<std::pair<Ref<LockBase>, std::size_t>> _lockListeners;
};
