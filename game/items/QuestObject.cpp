#include "game/items/QuestObject.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(QuestObject)
