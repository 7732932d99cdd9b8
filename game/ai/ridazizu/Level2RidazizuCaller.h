#pragma once

#include "engine/frame/Frame.h"
#include "game/ai/AiEvents.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class AsyncProcessor;
class DifficultyDataHolder;
class PlayerControllerNew;
class Trap;
struct IWindowHandler;

// Keeps the Ridazizu away from the basement until something brings him there: an alert, one to two minutes, or, in the
// two hardest modes, a trap that lies there from the start and that the player sets off.
class Level2RidazizuCaller : public Implements<IAlertEvent, INpcLevelSpawnEvent, IDisposable>
{
public:
    static constexpr float MinInitDelay = 60, MaxInitDelay = 120; // seconds
    static constexpr float FairDistance = 6; // nearer to the player he comes in elsewhere on his rounds

    Level2RidazizuCaller(AsyncProcessor& asyncProcessor, IWindowHandler& windowHandler,
        DifficultyDataHolder& difficultyDataHolder, ProcessController& processController,
        NpcLevelSpawner& npcLevelSpawner, PlayerControllerNew& player);
    // Nothing while he is there. An early call waits until the level has begun.
    void CallRidazizu();
    // The one way in for a Ridazizu who isn't there, whoever calls him: announced, and not before the player's face.
    static void BringIn(Ridazizu& ridazizu, const PlayerControllerNew& player, IWindowHandler& windowHandler);
    void Dispose() override;

    void OnEvent(EventTag<IAlertEvent>, const Vector3& position, bool isAggressive) override;
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;

private:
    Routine CallLater();
    Routine WatchTraps(const ProcessController& processController); // once they lie there
    Task<> CallWhenBegun();

    AsyncProcessor& _asyncProcessor;
    IWindowHandler& _windowHandler;
    NpcLevelSpawner& _npcLevelSpawner;
    PlayerControllerNew& _player;
    std::shared_ptr<Work> _callRoutine;
    std::vector<Ref<Trap>> _traps;
    bool _isCalling = false;
};
