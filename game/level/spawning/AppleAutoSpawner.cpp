/*
 * Drops apples at random spawn points, one per interval, until the points are used up. OnEnable
 * starts the Spawn routine, which picks a point and lets Drop create the apple and pose it once
 * its object is there. The list of counts runs parallel to the list of points, so both must change
 * together.
 */
#include "game/level/spawning/AppleAutoSpawner.h"

#include "engine/base/Random.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"

REGISTER_COMPONENT(AppleAutoSpawner)

void AppleAutoSpawner::OnWake() { _amountSpawnedApples.assign(_spawnPoints.size(), 0); }

void AppleAutoSpawner::OnEnable()
{
    // Keeps a second enabling from leaving two loops running. The counts come from OnWake and
    // carry on.
    StopRoutines();
    StartRoutine(Spawn());
}

Routine AppleAutoSpawner::Spawn()
{
    while (!_spawnPoints.empty())
    {
        co_await Seconds(_spawnInterval);
        const int index = Random::Range(0, int(_spawnPoints.size()));
        if (const Transform* point = _spawnPoints[std::size_t(index)].Get())
            Drop(point->GetPosition() + Vector3{Random::Range(-0.5f, 0.5f), 0, Random::Range(-0.5f, 0.5f)});
        // A missing point is counted too, so the loop still comes to an end. Three points make 30
        // rounds.
        if (++_amountSpawnedApples[std::size_t(index)] == applesPerPoint)
        {
            _spawnPoints.erase(_spawnPoints.begin() + index);
            _amountSpawnedApples.erase(_amountSpawnedApples.begin() + index);
        }
    }
}

Task<> AppleAutoSpawner::Drop(Vector3 position)
{
    Item& apple = _inventoryProvider->CreateItem(ItemType::Apple);
    const Ref<BackpackItem> object = co_await _itemsReferencesMediator->FindReferenceAsync(apple);
    const Quaternion rotation = Quaternion::LookRotation(Random::OnUnitSphere())
        * Quaternion::AngleAxis(Random::Range(0.0f, 360.0f), Vector3::forward);
    if (object)
        object->GetTransform().SetPose(position, rotation);
}
