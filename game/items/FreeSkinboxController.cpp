#include "game/items/FreeSkinboxController.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(FreeSkinboxController)
