#include "game/items/Pot.h"

#include "engine/render/ParticleSystem.h"

REGISTER_COMPONENT(Pot)
