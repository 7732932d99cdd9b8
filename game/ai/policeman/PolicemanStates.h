#pragma once

#include "game/ai/policeman/ChaseStates.h"
#include "game/ai/policeman/PatrolStates.h"
#include "game/ai/policeman/StunStates.h"
