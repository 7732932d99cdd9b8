/*
 * Switches off each board in the list, passing over empty references.
 */
#include "game/level/interaction/WindowWoods.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(WindowWoods)

void WindowWoods::Deactivate()
{
    for (const Ref<SceneObject>& board : _windowWoods)
        if (board)
            board->SetActive(false);
}
