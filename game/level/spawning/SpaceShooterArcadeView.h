#pragma once

#include "game/ui/framework/View.h"

class GlobalDataHolder;
class InteractableFlow;
class SceneController;

// The cabinet at which the player begins an endless flight. The tutorial has no time for that.
class SpaceShooterArcadeView : public View
{
public:
    void Inject(GlobalDataHolder& globalDataHolder);

private:
    void OnInteract();

    Ref<InteractableFlow> interactable;
    Service<SceneController> _sceneController{this};
    BOOST_DESCRIBE_CLASS(SpaceShooterArcadeView, (View), (), (), (interactable))
};
