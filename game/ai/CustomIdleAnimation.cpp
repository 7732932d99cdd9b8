/*
 * Registers the component; its behaviour is all inline in the header.
 */
#include "game/ai/CustomIdleAnimation.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CustomIdleAnimation)
