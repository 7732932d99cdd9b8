#include "game/level/spawning/SpaceShooterArcadeView.h"

#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/level/interaction/InteractableFlow.h"

REGISTER_COMPONENT(SpaceShooterArcadeView)

void SpaceShooterArcadeView::Inject(GlobalDataHolder& globalDataHolder)
{
    if (globalDataHolder.Data().isTutorialActive)
        interactable->SetEnabled(false);
    else
        interactable->OnInteracted.Add(this, &SpaceShooterArcadeView::OnInteract);
}

void SpaceShooterArcadeView::OnInteract()
{
    _sceneController->LoadLoadingScene(Scenes::SpaceShooterArcadeLevel, Scenes::SpaceArcadeLoadingScene);
}
