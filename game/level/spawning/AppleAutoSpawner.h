#pragma once

#include "engine/scene/SceneReader.h"

class ItemsReferencesMediator;
struct IInventoryProvider;

// Lets apples fall around some points, one at a time, until each point has borne its share.
class AppleAutoSpawner : public Component
{
public:
    void OnWake() override;
    void OnEnable() override;

private:
    Routine Spawn();
    Task<> Drop(Vector3 position);

    static constexpr int applesPerPoint = 10;
    float _spawnInterval = 10; // seconds
    std::vector<Ref<Transform>> _spawnPoints;
    std::vector<int> _amountSpawnedApples; // of each point
    Service<ItemsReferencesMediator> _itemsReferencesMediator{this};
    Service<IInventoryProvider> _inventoryProvider{this};
    BOOST_DESCRIBE_CLASS(AppleAutoSpawner, (), (), (), (_spawnInterval, _spawnPoints))
};
