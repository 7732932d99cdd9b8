#include "game/ai/drones/AlienProbeBasementPatrolPointModel.h"

AlienProbeBasementPatrolPointModel::AlienProbeBasementPatrolPointModel(AlienProbeBasementPatrolPointData& data)
    : _probeAlien(data.probeAlien)
{
    _probeAlien->AddPatrolPoints(data.defaultPatrolPoints);
    for (const PatrolPointSet& set : data.patrolPointSets)
    {
        const auto append = [this, points = set.patrolPoints]
        {
            if (_probeAlien)
                _probeAlien->AddPatrolPoints(points);
        };
        if (set.lockComponent && set.lockComponent->IsLocked() && set.lockComponent->GetObject().IsActive())
            _lockListeners.emplace_back(set.lockComponent, set.lockComponent->OnLockOpen.Add(this, append));
        else
            append();
    }
    _probeAlien->StartRoutine(StartProbe());
}

void AlienProbeBasementPatrolPointModel::Install(Container& container, AlienProbeBasementPatrolPointData& data)
{
    container.Bind<AlienProbeBasementPatrolPointData>().Instance(data);
    if (data.probeAlien)
        container.BindWithInterfaces<AlienProbeBasementPatrolPointModel>().Eager();
}

Routine AlienProbeBasementPatrolPointModel::StartProbe()
{
    co_await Until([this] { return _probeAlien->IsReady(); });
    _probeAlien->Init();
}

void AlienProbeBasementPatrolPointModel::Dispose()
{
    for (const auto& [lock, listener] : std::exchange(_lockListeners, {}))
        if (lock)
            lock->OnLockOpen.Remove(this, listener);
}
