/*
 * Declares two scene components that choose which transforms the Ridazizu walks between, one for a
 * laboratory of three tunnel zones and one for a city with a house. In both, small inline handlers
 * take the entering collider, add a fixed zone and pass it to one shared Enter. LockedPatrolPoints
 * and LockedPoint tie a transform to the doors or the lock that guard it. Each component remembers
 * its current zone and reaches the Ridazizu's spawner through a Service field.
 */
#pragma once

#include "engine/scene/SceneReader.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class Collider;
class CollisionProvider;
class DifficultyDataHolder;
class DoorBase;
class LockBase;

// A zone of the laboratory.
enum class TunnelType
{
    Left = 0,
    Right = 1,
    // A value-initialised TunnelType is Left, because Left is 0, so a field meant to start in the
    // middle zone has to name Default itself.
    Default = 2
};
BOOST_DESCRIBE_ENUM(TunnelType, Left, Right, Default)

// Joins its zone's route once one of its doors is open.
struct LockedPatrolPoints
{
    std::vector<Ref<DoorBase>> Doors;
    Ref<Transform> PatrolPoint;
    ::TunnelType TunnelType = ::TunnelType::Default;
    bool IsDoorsOpened() const;
};
BOOST_DESCRIBE_STRUCT(LockedPatrolPoints, (), (Doors, PatrolPoint, TunnelType))

// Sends the Ridazizu of the laboratory where the player is.
class RoviZavRidazizuPatrolManager : public Component, public INpcLevelSpawnEvent
{
public:
    void OnStart() override;
    // The event does not wait for the patrol to be set up: the Task that BeginPatrol returns is
    // dropped here.
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override { BeginPatrol(); }

private:
    using Points = std::vector<Ref<Transform>>;
    void HandleLockOpen();
    Task<> BeginPatrol();
    void UpdatePatrolPoints(TunnelType zone);
    void SetPatrolPoints(TunnelType zone);
    void Give(const Points& points);
    // A handler receives only the collider, so each trigger needs its own method to say which zone
    // it stands for.
    void EnterLeft(Collider& guest) { Enter(guest, TunnelType::Left); }
    void EnterRight(Collider& guest) { Enter(guest, TunnelType::Right); }
    void EnterMiddle(Collider& guest) { Enter(guest, TunnelType::Default); }
    void Enter(Collider& guest, TunnelType zone);
    void EnterSafeZone(Collider& guest);

    std::vector<LockedPatrolPoints> _lockedPatrolPoints;
    Points _defaultPoints; // the first three serve the safe zone, too
    Ref<CollisionProvider> _leftTunnelTrigger, _rightTunnelTrigger, _middleTunnelTrigger, _safeZoneTrigger;
    std::map<TunnelType, Points> _tunnelTypePatrolPoints;
    // Begins as Left, although an entry of _lockedPatrolPoints without a zone counts as Default.
    TunnelType _currentPatrollingZone = TunnelType::Left;
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    // Boost.Describe knows only the members named here; a new field stays invisible to reflection
    // until it is added to the list.
    BOOST_DESCRIBE_CLASS(RoviZavRidazizuPatrolManager, (), (), (),
        (_lockedPatrolPoints, _defaultPoints, _leftTunnelTrigger, _rightTunnelTrigger, _middleTunnelTrigger,
            _safeZoneTrigger))
};

struct LockedPoint
{
    Ref<LockBase> Lock;
    Ref<Transform> Point;
};
BOOST_DESCRIBE_STRUCT(LockedPoint, (), (Lock, Point))

// The same in the city: its streets, its house, and the house's top floor. He passes over points that are switched off.
class ZuzeRuzeRidazizuPatrolManager : public Component
{
public:
    void OnStart() override;

private:
    enum class Area
    {
        // The starting value of _currentPoints, so the first real area always differs from it.
        None,
        City,
        House,
        ThirdFloor
    };
    void EnterCity(Collider& guest) { Enter(guest, Area::City); }
    void EnterHouse(Collider& guest) { Enter(guest, Area::House); }
    void EnterThirdFloor(Collider& guest) { Enter(guest, Area::ThirdFloor); }
    // The third floor is the one area with a leave handler; the city and the house have only enter
    // handlers.
    void LeaveThirdFloor(Collider& guest);
    void Enter(Collider& guest, Area area);
    void Change(Area area);
    // The points come by value, so the coroutine's frame owns the list and it stays valid while
    // the routine is suspended.
    Routine RebuildRidazizuPath(std::vector<Ref<Transform>> points);
    void HandleLockOpened();

    std::vector<Ref<Transform>> _cityPatrolPoints, _housePatrolPoints, _thirdFloorPatrolPoints;
    Ref<CollisionProvider> _cityCollisionProvider, _houseCollisionProvider, _thirdFloorCollisionProvider;
    std::vector<LockedPoint> _lockedPoints;
    Area _currentPoints = Area::None;
    std::shared_ptr<Work> _change;
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    BOOST_DESCRIBE_CLASS(ZuzeRuzeRidazizuPatrolManager, (), (), (),
        (_cityPatrolPoints, _housePatrolPoints, _thirdFloorPatrolPoints, _cityCollisionProvider,
            _houseCollisionProvider, _thirdFloorCollisionProvider, _lockedPoints))
};
