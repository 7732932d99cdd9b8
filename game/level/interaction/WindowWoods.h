#pragma once

#include "engine/scene/SceneReader.h"

// Boards nailed over a window; its pane takes them along when it breaks.
class WindowWoods : public Component
{
public:
    void Deactivate();

private:
    std::vector<Ref<SceneObject>> _windowWoods;
    BOOST_DESCRIBE_CLASS(WindowWoods, (), (), (), (_windowWoods))
};
