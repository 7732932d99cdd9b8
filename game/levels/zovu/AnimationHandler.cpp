/*
 * Registers AnimationHandler as a component and adds no behaviour.
 */
#include "game/levels/zovu/AnimationHandler.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(AnimationHandler)
