/*
 * Registers SuppressIdle, a component without data or behaviour of its own.
 */
#include "game/ui/shell/SuppressIdle.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SuppressIdle)
