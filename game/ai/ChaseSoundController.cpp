/*
 * Keeps a set of everything that is chasing and switches the chase theme when the set fills or
 * empties. State changes of the followed characters add and remove them, and their Disabled signal
 * removes them too.
 */
#include "game/ai/ChaseSoundController.h"

#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/ThemeManager.h"

ChaseSoundController::ChaseSoundController(NpcLevelSpawner* npcLevelSpawner, ThemeManager& themeManager)
    : _npcLevelSpawner(npcLevelSpawner)
    , _themeManager(themeManager)
{
}

void ChaseSoundController::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    if (Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu())
        Follow(*ridazizu);
    if (BaseAI* policeman = _npcLevelSpawner->Find("Policeman"))
        Follow(*policeman);
}

void ChaseSoundController::Follow(BaseAI& npc)
{
    npc.OnStateChanged.Add(this, &ChaseSoundController::OnStateChange);
    npc.Disabled.Add(this, &ChaseSoundController::StopChase);
}

void ChaseSoundController::OnStateChange(BaseAI& npc, State& state)
{
    // An inactive character counts as not chasing, even if its new state is a chase.
    IsChasing(state.StateType()) && npc.GetObject().IsActive() ? StartChase(npc) : StopChase(npc);
}

void ChaseSoundController::StartChase(Object& source)
{
    if (_chasers.insert(source).second)
        UpdateMusic();
}

void ChaseSoundController::StopChase(Object& source)
{
    if (_chasers.erase(source) > 0)
        UpdateMusic();
}

void ChaseSoundController::UpdateMusic()
{
    // With two chasers, the first one to leave changes nothing: the set is still filled and
    // _isChase is true. The theme stops when the second leaves.
    if (_isChase == !_chasers.empty())
        return;
    _isChase = !_isChase;
    _isChase ? _themeManager.PlayChaseTheme() : _themeManager.StopChaseTheme();
}
