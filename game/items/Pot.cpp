#include "game/items/Pot.h"

#include "engine/render/ParticleSystem.h"
#include "game/inventory/ItemType.h"

REGISTER_COMPONENT(Pot)
