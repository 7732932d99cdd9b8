/*
 * Turns the chase music on and off by polling the state of the Ridazizu. OnFrame works out whether
 * the music is wanted, and RequestTheme passes on changes alone, also when the component is
 * disabled.
 */
#include "game/level/props/VignetteController.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/ThemeManager.h"
#include "game/level/spawning/NpcLevelSpawner.h"

REGISTER_COMPONENT(VignetteController)

void VignetteController::OnWake()
{
    if (_vignette)
        _vignette->SetActive(false);
}

bool VignetteController::IsChased() const
{
    const Ridazizu* ridazizu = _npcLevelSpawner ? _npcLevelSpawner->Ridazizu() : nullptr;
    if (ridazizu == nullptr || !ridazizu->IsInitialized())
        return false;
    const StateAiType state = ridazizu->CurrentState().StateType();
    return IsChasing(state) || state == StateAiType::Jump || state == StateAiType::WalkToDestination;
}

void VignetteController::OnFrame() { RequestTheme(isNeedChasingMusic || IsChased()); }

void VignetteController::RequestTheme(bool isWanted)
{
    // The exchange stores the new wish and yields the old one: false, true, true, false plays once
    // and stops once.
    if (std::exchange(_isThemeRequested, isWanted) != isWanted)
        isWanted ? _themeManager->PlayChaseTheme() : _themeManager->StopChaseTheme();
}
