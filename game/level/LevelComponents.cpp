#include "engine/scene/RegisterComponent.h"
#include "game/level/CollisionDetectorHelper.h"

REGISTER_COMPONENT(CollisionDetectorHelper)
