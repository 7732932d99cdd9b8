#pragma once

#include "engine/scene/SceneReader.h"

class DifficultyDataHolder;
class LockBase;
class NavigationObstacle;
class NpcLevelSpawner;
struct IInventoryProvider;

// Fits a level to its difficulty mode: what becomes of its guarded zones, and where the Ridazizu goes, once the lock at
// the gates is open.
class DifficultySceneManipulator : public Component
{
public:
    void OnStart() override { Begin(); }

private:
    Task<> Begin();
    void NormalModeChanges();
    void InsaneModeChanges();
    void SetUpNewRidazizuPath();
    void DisableBufferZone();
    void DisableGatesNavMeshObstacle();
    void SubscribeToLock();
    bool IsGatesLockGone() const;

    Ref<SceneObject> _dangerousZone, _bufferZone;
    Ref<LockBase> _gatesLock;
    std::vector<Ref<Transform>> _ridazizuPatrolingCity;
    Ref<NavigationObstacle> _navMeshObstacle; // at the gates
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    BOOST_DESCRIBE_CLASS(DifficultySceneManipulator, (), (), (),
        (_dangerousZone, _bufferZone, _gatesLock, _ridazizuPatrolingCity, _navMeshObstacle))
};
