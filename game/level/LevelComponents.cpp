#include "engine/scene/RegisterComponent.h"
#include "game/level/CollisionDetectorHelper.h"
#include "game/level/LockBase.h"

REGISTER_COMPONENT(CollisionDetectorHelper)
REGISTER_COMPONENT(LockBase)
