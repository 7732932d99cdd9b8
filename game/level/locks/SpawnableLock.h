#pragma once

#include "game/level/locks/LockBase.h"
#include "game/ui/framework/View.h"

class CrossSceneObjectsHolder;

// Brings a lock with a spawned view: it guards what is registered under a name.
class SpawnableLock : public View
{
public:
    void OnPop() override;

private:
    std::string crossSceneTargetName;
    Ref<LockBase> lockReference; // none: the one on its object
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    BOOST_DESCRIBE_CLASS(SpawnableLock, (View), (), (), (crossSceneTargetName, lockReference))
};
