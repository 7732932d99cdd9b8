/*
 * Sorts what the player walks into or out of by the tag of its object. Nothing is kept here: a
 * flag set on entry stands in the state holder until an exit with the same tag clears it. Floors
 * and the death zone act on entry alone, the task door on exit alone.
 */
#include "game/player/PlayerTriggerHelper.h"

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/MinimapCameraController.h"

void PlayerTriggerHelper::OnTriggerEnter(Collider& collider, PlayerStateHolder& playerStateHolder,
    SceneController& sceneController, MinimapCameraController* minimap)
{
    static const std::map<std::string, int> floors
        = {{"FirstFloorArea", 0}, {"SecondFloorArea", 1}, {"ThirdFloorArea", 2}, {"Roof", 3}, {"Ground", 3}};
    const std::string& tag = collider.GetObject().tag;
    // Without a minimap a floor tag runs through the other branches and nothing happens.
    if (const auto floor = floors.find(tag); floor != floors.end() && minimap != nullptr)
        minimap->ActivateMini(floor->second, true);
    else if (tag == "DangerousZone")
        playerStateHolder.SetState(PlayerState::IsDangerousZone, true);
    else if (tag == "StopChasing")
        playerStateHolder.SetState(PlayerState::IsPlayerInSafeZone, true);
    else if (tag == "DeathZone")
        sceneController.LoadLoadingScene(sceneController.RunningLevelName(), Scenes::LoadingScene);
}

void PlayerTriggerHelper::OnTriggerExit(
    Collider& collider, PlayerStateHolder& playerStateHolder, PlayerAction& playerAction)
{
    const std::string& tag = collider.GetObject().tag;
    if (tag == "DangerousZone")
        playerStateHolder.SetState(PlayerState::IsDangerousZone, false);
    else if (tag == "TaskDoor")
        playerAction.WalkedThroughDoor.Raise();
    else if (tag == "StopChasing")
    {
        // Comes before the flag is cleared: whoever reads the state during the raise still finds
        // him safe.
        playerAction.ExitFromSaveZone.Raise();
        playerStateHolder.SetState(PlayerState::IsPlayerInSafeZone, false);
    }
}
