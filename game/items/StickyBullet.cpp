#include "game/items/StickyBullet.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(StickyBullet)
