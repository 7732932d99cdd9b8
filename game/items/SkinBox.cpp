#include "game/items/SkinBox.h"

REGISTER_COMPONENT(SkinBox)
