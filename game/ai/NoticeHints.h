#pragma once

#include "game/level/spawning/NpcLevelSpawner.h"

struct IWindowHandler;

// Says in words what the red edge of the screen means, the first time that a hunter sees the player and the first time
// that he hears him.
class NoticeHints : public Implements<INpcLevelSpawnEvent>
{
public:
    NoticeHints(NpcLevelSpawner* npcLevelSpawner, GlobalDataHolder& globalDataHolder, IWindowHandler& windowHandler);
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;

private:
    void OnStateChange(BaseAI& hunter, State& state);
    void TellOnce(bool& isTold, const std::string& text);

    NpcLevelSpawner* _npcLevelSpawner; // null in a level without characters
    GlobalDataHolder& _globalDataHolder;
    IWindowHandler& _windowHandler;
};
