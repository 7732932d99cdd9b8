/*
 * Registers the contact detector, whose whole behaviour stands in its header.
 */
#include "engine/scene/RegisterComponent.h"

#include "game/level/props/CollisionDetectorHelper.h"

REGISTER_COMPONENT(CollisionDetectorHelper)
