/*
 * Ends the level and loads another when the player touches the sphere collider. OnWake subscribes
 * to the contact, OnEnable starts the hum, and OnEntered does the rest: it ends the level, covers
 * the screen and hands the cover a function that loads.
 */
#include "game/level/zones/TriggerLevelTeleportView.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/ProcessController.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(TriggerLevelTeleportView)

void TriggerLevelTeleportView::OnWake()
{
    sphereCollider->OnTriggerEnterHandler.Add(this, &TriggerLevelTeleportView::OnEntered);
}

void TriggerLevelTeleportView::OnEnable() { StartRoutine(Hum()); }

Routine TriggerLevelTeleportView::Hum()
{
    co_await Until([this] { return _processController->IsProcessed(); }); // its sounds are loaded by then
    _audioSystem->PlaySound3DAtTransform(hum, GetTransform());
}

void TriggerLevelTeleportView::OnEntered(Collider& collider)
{
    // The handler isn't removed when the component is switched off, hence the question whether it
    // is running.
    if (!IsRunning() || !EntityExtensions::IsPlayer(collider.GetObject())
        || _playerStateHolder->HasState(PlayerState::IsCaught)) // or on his way out already
        return;
    _playerController->EndLevel();
    // Holds the controller and the level name by value, so it doesn't need this component when it
    // is called later.
    const auto load = [scenes = _sceneController.Get(), level = targetLevelName]
    { scenes->LoadLoadingScene(level, Scenes::LoadingScene); };
    _windowHandler->OpenWindow(WindowType::ScreenBlocker, ScreenBlockerOpenData{screenBlockerOpenType, load});
    if (screenBlockerOpenType == ScreenBlockerOpenData::Type::Transparent)
        load(); // a clear cover never tells that it is there
}
