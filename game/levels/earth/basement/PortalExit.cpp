/*
 * Leads the player out of the level. EndGame notices him in the portal, raises its signal, shows
 * the effect and ends the level for the player; GameOverHelper answers the signal and loads the
 * next scene as soon as the controller allows. The schema caller only opens a window.
 */
#include "game/levels/earth/basement/PortalExit.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(SchemaActivationPortalCaller)
REGISTER_COMPONENT(EndGame)

void SchemaActivationPortalCaller::Interact()
{
    // A press while the window is open or on its way opens no second one, but OnInteracted is
    // still raised.
    if (!_windowHandler->IsOpenOrOpening(WindowType::SchemaPortalActivation))
        _windowHandler->OpenWindow(WindowType::SchemaPortalActivation);
    OnInteracted.Raise();
}

void SchemaActivationPortalCaller::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact); }

void EndGame::OnTriggerEnter(Collider& other)
{
    if (EntityExtensions::IsPlayer(other.GetObject()))
        EnterPortal();
}

void EndGame::EnterPortal()
{
    EnterPortalEvent.Raise();
    if (teleportationEffect)
        teleportationEffect->SetActive(true);
    _playerController->EndLevel();
}

GameOverHelper::GameOverHelper(GameOverHelperData& data, SceneController& sceneController)
    : _portal(data.Portal)
    , _sceneController(sceneController)
{
    _portal->EnterPortalEvent.Add(this, &GameOverHelper::HandleEnterPortal);
}

void GameOverHelper::HandleEnterPortal()
{
    // Taken off first, so entering the trigger again while Leave still waits doesn't ask for a
    // second load.
    _portal->EnterPortalEvent.Remove(this, &GameOverHelper::HandleEnterPortal);
    Leave();
}

// A request that comes while another load still runs would be lost, and the player stands in the portal for good.
Task<> GameOverHelper::Leave()
{
    co_await Until([this] { return _sceneController.CanLoad(); });
    _sceneController.LoadLoadingScene(Scenes::Level3, Scenes::LoadingScene);
}
