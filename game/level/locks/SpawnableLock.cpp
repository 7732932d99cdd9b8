/*
 * Binds a spawned lock to its target, looked up by name among the cross-scene objects, each time
 * the view's OnPop runs.
 */
#include "game/level/locks/SpawnableLock.h"

REGISTER_COMPONENT(SpawnableLock)

void SpawnableLock::OnPop()
{
    View::OnPop();
    if (!lockReference)
        lockReference = GetObject().Find<LockBase>();
    auto* object = _crossSceneObjectsHolder->Get(crossSceneTargetName);
    auto* target = object == nullptr ? nullptr : object->Find<ILockTarget>();
    // Returns before BindTo, so this pop binds nothing.
    if (target == nullptr)
        return Log::Error("SpawnableLock's target must have a component implementing ILockTarget");
    lockReference->BindTo(*target);
}
