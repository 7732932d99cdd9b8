/*
 * Turns bullet hits and stuns into one kind of event: Hit counts it, remembers its type and starts
 * a routine that colours the mesh for a while.
 */
#include "game/devtools/TestTarget.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(TestTarget)

void TestTarget::HandleBulletHit(BulletAttribute attributes)
{
    // The first match wins: a bullet with both Freeze and Shock counts as Freeze.
    Hit(BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze)      ? StunType::Freeze
            : BulletHelper::HasAttribute(attributes, BulletAttribute::Shock) ? StunType::Shocked
                                                                             : StunType::Hit);
}

// The duration asked for is ignored; the colour stays for `_showSeconds`.
void TestTarget::Stun(StunType type, float, bool) { Hit(type); }

void TestTarget::Hit(StunType type)
{
    ++_hits;
    _lastStun = type;
    // An older routine would wipe the new colour too early. With hits at 0 and 1 seconds it would
    // end at 1.5, whereas the second colour should last until 2.5.
    if (_showing != nullptr)
        StopRoutine(_showing);
    const Color colors[]{{1, 1, 1, 1}, {0.4f, 0.8f, 1, 1}, {1, 0.9f, 0.2f, 1}, {1, 0.3f, 0.2f, 1}};
    // The number of the StunType picks the colour, so the table has to follow the order of that
    // enumeration.
    _showing = StartRoutine(Show(colors[int(type)]));
}

Routine TestTarget::Show(Color color)
{
    auto* renderer = GetObject().Find<MeshRenderer>();
    renderer->color = color;
    co_await Seconds(_showSeconds);
    renderer->color = {};
}
