#pragma once

#include "game/level/spawning/NpcLevelSpawner.h"

#include <unordered_set>

class ThemeManager;

// Plays the pursuit theme while anybody chases the player.
class ChaseSoundController : public Implements<INpcLevelSpawnEvent>
{
public:
    ChaseSoundController(NpcLevelSpawner* npcLevelSpawner, ThemeManager& themeManager);
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;
    void Follow(BaseAI& npc);
    // For chasers of other kinds; each counts once.
    void StartChase(Object& source);
    void StopChase(Object& source);

private:
    void OnStateChange(BaseAI& npc, State& state);
    void UpdateMusic();

    NpcLevelSpawner* _npcLevelSpawner; // null in a level without characters
    ThemeManager& _themeManager;
    std::unordered_set<Ref<Object>> _chasers;
    bool _isChase = false;
};
