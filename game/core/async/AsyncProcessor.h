#pragma once

#include "engine/scene/Component.h"

// Hosts the routines of a scene's services.
class AsyncProcessor : public Component
{
};

// Hosts the routines of services that live for the whole run; its object is kept across scene loads.
class GlobalAsyncProcessor : public Component
{
};
