/*
 * Passes bullet and item hits on the grate to its glass, as long as that exists and is unbroken.
 */
#include "game/level/interaction/WindowGrate.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(WindowGrate)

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
