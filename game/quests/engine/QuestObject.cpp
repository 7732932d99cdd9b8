/*
 * Registers QuestObject as a component; nothing else happens here.
 */
#include "game/quests/engine/QuestObject.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(QuestObject)
