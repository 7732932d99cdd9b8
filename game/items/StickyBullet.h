#pragma once

#include "engine/scene/Component.h"

// Marks the ammunition of the sticky gun.
class StickyBullet : public Component
{
};
