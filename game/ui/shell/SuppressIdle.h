#pragma once

#include "engine/scene/Component.h"

// On a patrol point: walk on without a stop.
class SuppressIdle : public Component
{
};
