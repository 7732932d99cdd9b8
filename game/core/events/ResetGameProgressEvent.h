#pragma once

#include "engine/base/Event.h"

// The progress of the levels is reset: every holder of level data clears itself.
struct IResetGameProgressEvent : IEvent<IResetGameProgressEvent>
{
};
