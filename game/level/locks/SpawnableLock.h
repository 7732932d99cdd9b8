#pragma once

#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/level/locks/LockBase.h"
#include "game/ui/framework/View.h"

// Brings a lock with a spawned view: it guards what is registered under a name.
class SpawnableLock : public View
{
public:
    void OnPop() override;

private:
    CrossSceneObjectRef<SceneObject> crossSceneTargetName;
    Ref<LockBase> lockReference; // none: the one on its object
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(SpawnableLock, (View), (), (), (crossSceneTargetName, lockReference))
};
