#pragma once

#include "engine/frame/Frame.h"
#include "game/ai/AiEvents.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class AsyncProcessor;
struct IWindowHandler;

// Keeps the Ridazizu away from the basement until something brings him there: an alert, or one to two minutes.
class Level2RidazizuCaller : public Implements<IAlertEvent, INpcLevelSpawnEvent>
{
public:
    static constexpr float MinInitDelay = 60, MaxInitDelay = 120; // seconds

    Level2RidazizuCaller(
        AsyncProcessor& asyncProcessor, IWindowHandler& windowHandler, NpcLevelSpawner& npcLevelSpawner);
    void CallRidazizu(); // nothing while he is there

    void OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive) override;
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;

private:
    Routine CallLater();

    AsyncProcessor& _asyncProcessor;
    IWindowHandler& _windowHandler;
    NpcLevelSpawner& _npcLevelSpawner;
    std::shared_ptr<Work> _callRoutine;
};
