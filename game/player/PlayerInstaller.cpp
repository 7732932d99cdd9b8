#include "game/player/PlayerInstaller.h"

#include "game/core/constants/Layers.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/PlayerInteractCollider.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerThrowHelper.h"

void PlayerInstaller::Install(Container& container)
{
    container.Bind<PlayerStateHolder, IPlayerStateReader>().To<PlayerStateHolder>();
    if (_playerController != nullptr)
    {
        container.Bind<PlayerControllerNew>().Instance(*_playerController);
        container.Bind<PlayerInteractSystemSettings>().Instance(_playerController->playerInteractSystemSettings);
        container.Bind<PlayerControllerSettings>().Instance(_playerController->playerControllerSettings);
    }
    container.Bind<PlayerInteractSystem>().To<PlayerInteractSystem>();
    container.Bind<PlayerInteractCollider>().To<PlayerInteractCollider>();
    container.Bind<PlayerInteractItem>().To<PlayerInteractItem>();
    container.Bind<PlayerThrowHelper>().To<PlayerThrowHelper>();
    container.Bind<IDisposable, PlayerAction>().To<PlayerAction>();
    container.Bind<PlayerRaycaster>().To<PlayerRaycaster>().With(LayerMask{Layers::PlayerRaycasterDefaultLayerMask()});
}
