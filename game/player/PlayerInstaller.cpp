/*
 * Tells the container how to supply the player's parts. What belongs to a player in the scene is
 * bound only if there is a controller; the working parts are bound in either case.
 */
#include "game/player/PlayerInstaller.h"

#include "engine/render/Camera.h"
#include "game/core/constants/Layers.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControlHold.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerSpawnController.h"
#include "game/player/effects/HelpArrowMediator.h"
#include "game/player/effects/PlayerEffectsHelper.h"
#include "game/player/hands/PlayerInteractCollider.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerThrowHelper.h"

void PlayerInstaller::Install(Container& container)
{
    // One binding serves both types, so code that only reads the state can ask for
    // IPlayerStateReader and needn't know the holder.
    container.Bind<PlayerStateHolder, IPlayerStateReader>().To<PlayerStateHolder>();
    container.Bind<PlayerControlHold>().To<PlayerControlHold>();
    container.Bind<PlayerRegionHolder>().To<PlayerRegionHolder>();
    // In a scene without a player, the controller, its three settings structs, its camera and
    // HelpArrowMediator stay unbound from here. A part that may be created there must not insist
    // on them.
    if (_playerController != nullptr)
    {
        // A controller without a camera below it just leaves Camera unbound here; the rest is
        // still installed.
        if (auto* camera = _playerController->GetObject().FindInChildren<Camera>(true))
            container.Bind<Camera>().Instance(*camera);
        container.Bind<PlayerControllerNew>().Instance(*_playerController);
        container.Bind<PlayerInteractSystemSettings>().Instance(_playerController->playerInteractSystemSettings);
        container.Bind<PlayerMovementSettings>().Instance(_playerController->playerMovementSettings);
        container.Bind<HelpArrowMediator>().To<HelpArrowMediator>();
        container.Bind<PlayerControllerSettings>().Instance(_playerController->playerControllerSettings);
    }
    container.Bind<PlayerInteractSystem>().To<PlayerInteractSystem>();
    container.Bind<PlayerInteractCollider>().To<PlayerInteractCollider>();
    container.Bind<PlayerInteractItem>().To<PlayerInteractItem>();
    // Bound as IDisposable too, like PlayerAction below, so that whoever collects the disposables
    // finds it.
    container.Bind<IDisposable, PlayerEffectsHelper>().To<PlayerEffectsHelper>();
    container.Bind<PlayerThrowHelper>().To<PlayerThrowHelper>();
    container.Bind<PlayerMovement>().To<PlayerMovement>();
    container.Bind<PlayerMovementCamera>().To<PlayerMovementCamera>();
    container.Bind<PlayerMovementMove>().To<PlayerMovementMove>();
    container.Bind<PlayerMovementSit>().To<PlayerMovementSit>();
    container.Bind<PlayerMovementJump>().To<PlayerMovementJump>();
    container.Bind<IDisposable, PlayerAction>().To<PlayerAction>();
    // The mask is handed over here as a constructor argument; the other argument, the
    // AsyncProcessor, is left to the container.
    container.Bind<PlayerRaycaster>().To<PlayerRaycaster>().With(LayerMask{Layers::PlayerRaycasterDefaultLayerMask()});
}
