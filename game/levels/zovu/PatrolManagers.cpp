/*
 * Chooses the patrol points of the level's Ridazizu by where the player is and which locks are
 * open. In the first manager, opened doors add points to a tunnel's list, and entering a tunnel
 * sends that list. The second keeps three lists for the city, the house and the third floor, and
 * sends one after a delay set by the difficulty. Both remember the current zone, so that walking
 * through the same trigger again doesn't restart the route.
 */
#include "game/levels/zovu/PatrolManagers.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/locks/LockBase.h"
#include "game/level/zones/CollisionProvider.h"

REGISTER_COMPONENT(RoviZavRidazizuPatrolManager)
REGISTER_COMPONENT(ZuzeRuzeRidazizuPatrolManager)

bool LockedPatrolPoints::IsDoorsOpened() const
{
    // One open door is enough, and a door without a lock counts as open. Empty references don't,
    // so a group with no doors stays closed.
    return std::any_of(Doors.begin(), Doors.end(),
        [](const Ref<DoorBase>& door) { return door && (door->Lock() == nullptr || !door->Lock()->IsLocked()); });
}

void RoviZavRidazizuPatrolManager::OnStart()
{
    for (const LockedPatrolPoints& each : _lockedPatrolPoints)
        for (const Ref<DoorBase>& door : each.Doors)
            if (door && door->Lock() != nullptr)
                door->Lock()->OnLockOpen.Add(this, &RoviZavRidazizuPatrolManager::HandleLockOpen);
    _leftTunnelTrigger->OnTriggerEnterHandler.Add(this, &RoviZavRidazizuPatrolManager::EnterLeft);
    _rightTunnelTrigger->OnTriggerEnterHandler.Add(this, &RoviZavRidazizuPatrolManager::EnterRight);
    _middleTunnelTrigger->OnTriggerEnterHandler.Add(this, &RoviZavRidazizuPatrolManager::EnterMiddle);
    _safeZoneTrigger->OnTriggerEnterHandler.Add(this, &RoviZavRidazizuPatrolManager::EnterSafeZone);
    // Picks up the doors that are open from the start, for which no signal will come.
    HandleLockOpen();
    _tunnelTypePatrolPoints[TunnelType::Default] = _defaultPoints;
}

void RoviZavRidazizuPatrolManager::HandleLockOpen()
{
    std::vector<LockedPatrolPoints> opened;
    // Opened groups leave the waiting list, so a later lock handles only those still closed. They
    // are copied first, because the originals are erased.
    std::erase_if(_lockedPatrolPoints,
        [&](const LockedPatrolPoints& each)
        {
            if (each.IsDoorsOpened())
                opened.push_back(each);
            return each.IsDoorsOpened();
        });
    for (const LockedPatrolPoints& each : opened)
    {
        Points& points = _tunnelTypePatrolPoints[each.TunnelType];
        // Two groups may lead to the same point, which should be visited once a round.
        if (std::find(points.begin(), points.end(), each.PatrolPoint) == points.end())
            points.push_back(each.PatrolPoint);
        UpdatePatrolPoints(each.TunnelType);
    }
}

void RoviZavRidazizuPatrolManager::Give(const Points& points)
{
    // An empty list leaves the old route in place. Before the hunter has spawned nothing is sent;
    // BeginPatrol makes up for that.
    if (auto* hunter = _npcLevelSpawner->Ridazizu(); hunter != nullptr && !points.empty())
        hunter->SetPatrolPoints(points);
}

void RoviZavRidazizuPatrolManager::UpdatePatrolPoints(TunnelType zone)
{
    // Points for another zone just wait in their list until the player goes there.
    if (zone == _currentPatrollingZone)
        Give(_tunnelTypePatrolPoints[zone]);
}

void RoviZavRidazizuPatrolManager::SetPatrolPoints(TunnelType zone)
{
    if (std::exchange(_currentPatrollingZone, zone) != zone)
        Give(_tunnelTypePatrolPoints[zone]);
}

void RoviZavRidazizuPatrolManager::Enter(Collider& guest, TunnelType zone)
{
    if (EntityExtensions::IsPlayer(guest.GetObject()))
        SetPatrolPoints(zone);
}

void RoviZavRidazizuPatrolManager::EnterSafeZone(Collider& guest)
{
    if (!EntityExtensions::IsPlayer(guest.GetObject()))
        return;
    // With left points A and B and none on the right, the route is default 0, A, default 2.
    // Default points 1 and 2 are needed only while their tunnel has none.
    const auto first = [&](TunnelType zone, std::size_t otherwise)
    {
        const Points& points = _tunnelTypePatrolPoints[zone];
        return points.empty() ? _defaultPoints[otherwise] : points.front();
    };
    Give({_defaultPoints[0], first(TunnelType::Left, 1), first(TunnelType::Right, 2)});
    // Set directly, since SetPatrolPoints could replace the mixed route with the plain default
    // list.
    _currentPatrollingZone = TunnelType::Default;
}

Task<> RoviZavRidazizuPatrolManager::BeginPatrol()
{
    co_await Until([this] { return _npcLevelSpawner->Ridazizu() != nullptr; });
    UpdatePatrolPoints(_currentPatrollingZone);
}

void ZuzeRuzeRidazizuPatrolManager::OnStart()
{
    _cityCollisionProvider->OnTriggerEnterHandler.Add(this, &ZuzeRuzeRidazizuPatrolManager::EnterCity);
    _houseCollisionProvider->OnTriggerEnterHandler.Add(this, &ZuzeRuzeRidazizuPatrolManager::EnterHouse);
    _thirdFloorCollisionProvider->OnTriggerEnterHandler.Add(this, &ZuzeRuzeRidazizuPatrolManager::EnterThirdFloor);
    _thirdFloorCollisionProvider->OnTriggerExitHandler.Add(this, &ZuzeRuzeRidazizuPatrolManager::LeaveThirdFloor);
    for (const LockedPoint& each : _lockedPoints)
        each.Lock->OnLockOpen.Add(this, &ZuzeRuzeRidazizuPatrolManager::HandleLockOpened);
}

void ZuzeRuzeRidazizuPatrolManager::Enter(Collider& guest, Area area)
{
    if (EntityExtensions::IsPlayer(guest.GetObject()) && _currentPoints != area)
        Change(area);
}

void ZuzeRuzeRidazizuPatrolManager::LeaveThirdFloor(Collider& guest)
{
    // If another trigger has already changed the area, leaving the floor must not override it.
    if (EntityExtensions::IsPlayer(guest.GetObject()) && _currentPoints == Area::ThirdFloor)
        Change(Area::House);
}

void ZuzeRuzeRidazizuPatrolManager::Change(Area area)
{
    _currentPoints = area;
    // Only the latest change counts. With a delay of 2, entering the city at 0 and the house at 1
    // sends the house route at 3 and never the city's.
    StopRoutine(std::exchange(_change, nullptr));
    _change = StartRoutine(RebuildRidazizuPath(area == Area::City ? _cityPatrolPoints
            : area == Area::House                                 ? _housePatrolPoints
                                                                  : _thirdFloorPatrolPoints));
}

// Takes the points by value, as the list may grow during the wait. Inactive points are dropped
// after it, by their state at that moment.
Routine ZuzeRuzeRidazizuPatrolManager::RebuildRidazizuPath(std::vector<Ref<Transform>> points)
{
    co_await Seconds(_difficultyDataHolder->GetCurrentDifficultySettings().delayToRebuildPath);
    std::erase_if(points, [](const Ref<Transform>& each) { return !each || !each->GetObject().IsActive(); });
    if (auto* hunter = _npcLevelSpawner->Ridazizu())
        hunter->SetPatrolPoints(points);
}

void ZuzeRuzeRidazizuPatrolManager::HandleLockOpened()
{
    std::erase_if(_lockedPoints,
        [this](const LockedPoint& each)
        {
            // A missing lock counts as open.
            if (each.Lock && each.Lock->IsLocked())
                return false;
            _housePatrolPoints.push_back(each.Point);
            // Enter ignores the area that is already current, so without this reset the new point
            // would go unused until the player had been elsewhere.
            if (_currentPoints == Area::House) // the next entry takes the longer route
                _currentPoints = Area::None;
            return true;
        });
}
