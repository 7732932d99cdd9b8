/*
 * Passes hits on a grate to its glass while that is unbroken, and switches off the boards of a
 * WindowWoods on Deactivate.
 */
#include "game/level/interaction/WindowGuards.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(WindowGrate)
REGISTER_COMPONENT(WindowWoods)

void WindowGrate::HandleBulletHit(BulletAttribute attributes)
{
    if (_brokenGlass && !_brokenGlass->isBroken)
        _brokenGlass->HandleBulletHit(attributes);
}

void WindowGrate::HandleWorldItemHit(WorldItem& item)
{
    if (_brokenGlass && !_brokenGlass->isBroken)
        _brokenGlass->HandleWorldItemHit(item);
}

void WindowWoods::Deactivate()
{
    // Empty references are skipped, and the list itself is kept.
    for (const Ref<SceneObject>& board : _windowWoods)
        if (board)
            board->SetActive(false);
}
