/*
 * Registers graph nodes and implements those that catch the player, move to an object and take a
 * view from the pool.
 */
#include "game/ai/GraphActions.h"

#include "game/core/flow/GameProgressCtrl.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

REGISTER_NODE(CatchPlayer)
REGISTER_NODE(ImprovedSeek)
REGISTER_NODE(PopView)
REGISTER_NODE_AS(PushViewTask, PushView) // quests have a PushView of their own

static constexpr float nearestMeshDistance = 8;

void CatchPlayer::OnExecute()
{
    // A player who is already caught is left alone, so a second catch opens no second blocker.
    if (_playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    agent->Catch();
    // Captures the progress service instead of this node, so the callback doesn't depend on the
    // node still existing.
    const auto restart = [progress = _gameProgressCtrl.Get()] { progress->RestartCurrentLevel(); };
    _windowHandler->OpenWindow(
        WindowType::ScreenBlocker, ScreenBlockerOpenData{ScreenBlockerOpenData::Type::FadeIn, restart});
}

void ImprovedSeek::OnUpdate()
{
    const Ref<SceneObject> object = target.Get();
    if (!object)
        return EndAction(false);
    const Vector3 goal = object->GetPosition();
    // A new path is requested only on the first update or after the target has moved.
    if (!lastRequest || !(*lastRequest == goal))
    {
        const NavigationPoint nearest = Navigation::SamplePosition(goal, nearestMeshDistance);
        if (!nearest || !agent->SetDestination(nearest.position))
            return EndAction(false);
    }
    // Remembers the target's own position, not the nearest mesh point, because the comparison
    // above is made with the former.
    lastRequest = goal;
    if (HasArrived())
        EndAction(true);
}

void PopView::OnExecute() { _viewPool->PopAsync<View>(ViewName.Get(), agent->GetPosition(), agent->GetRotation()); }
