#include "game/level/spawning/DifficultySceneManipulator.h"

#include "engine/navigation/NavigationSurface.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"

REGISTER_COMPONENT(DifficultySceneManipulator)

Task<> DifficultySceneManipulator::Begin()
{
    co_await Until([this] { return _inventoryProvider->IsInit() && _npcLevelSpawner->IsInit(); });
    switch (_difficultyDataHolder->GetCurrentDifficultyMode())
    {
        case DifficultyMode::Normal:
        case DifficultyMode::Hard:
            NormalModeChanges();
            break;
        case DifficultyMode::Insane:
            InsaneModeChanges();
            break;
        case DifficultyMode::Ghost:
            break;
    }
    SubscribeToLock();
}

void DifficultySceneManipulator::SubscribeToLock()
{
    const DifficultyMode mode = _difficultyDataHolder->GetCurrentDifficultyMode();
    if (!_gatesLock)
        return;
    if (mode == DifficultyMode::Insane)
        _gatesLock->OnLockOpen.Add(this, &DifficultySceneManipulator::DisableBufferZone);
    else if (mode == DifficultyMode::Normal)
        _gatesLock->OnLockOpen.Add(this, &DifficultySceneManipulator::SetUpNewRidazizuPath);
}

bool DifficultySceneManipulator::IsGatesLockGone() const
{
    return !_gatesLock || !_gatesLock->GetObject().IsActiveSelf();
}

void DifficultySceneManipulator::NormalModeChanges()
{
    if (_dangerousZone)
        _dangerousZone->SetActive(false);
    if (IsGatesLockGone())
        SetUpNewRidazizuPath();
}

void DifficultySceneManipulator::InsaneModeChanges()
{
    if (IsGatesLockGone())
        DisableBufferZone();
}

void DifficultySceneManipulator::SetUpNewRidazizuPath()
{
    if (Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu())
        ridazizu->SetPatrolPoints(_ridazizuPatrolingCity);
    DisableGatesNavMeshObstacle();
}

void DifficultySceneManipulator::DisableBufferZone()
{
    if (_bufferZone)
        _bufferZone->SetActive(false);
    DisableGatesNavMeshObstacle();
}

void DifficultySceneManipulator::DisableGatesNavMeshObstacle()
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(false);
}
