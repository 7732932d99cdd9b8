/*
 * Registers CustomIdleAnimation as a component and does nothing else.
 */
#include "game/levels/zovu/CustomIdleAnimation.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CustomIdleAnimation)
