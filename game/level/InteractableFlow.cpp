#include "game/level/InteractableFlow.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(InteractableFlow)
