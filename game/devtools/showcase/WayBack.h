#pragma once

#include "engine/scene/Component.h"

class SceneController;

namespace Showcase
{
    // The scene has no window to close: the back key gives the mouse back and leads to the menu.
    class WayBack : public Component
    {
    public:
        void OnFrame() override;

    private:
        Service<SceneController> _sceneController{this};
    };
}
