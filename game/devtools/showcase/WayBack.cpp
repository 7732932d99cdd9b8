/*
 * On the back key, switches off the CameraController, which must sit on the same object, and then
 * has the main menu loaded.
 */
#include "game/devtools/showcase/WayBack.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/flow/SceneController.h"
#include "game/devtools/showcase/CameraController.h"

namespace Showcase
{
    REGISTER_COMPONENT(WayBack)

    void WayBack::OnFrame()
    {
        if (!Input::IsKeyPressed(Input::backKey))
            return;
        GetObject().Find<CameraController>()->SetEnabled(false);
        _sceneController->LoadMainMenu();
    }
}
