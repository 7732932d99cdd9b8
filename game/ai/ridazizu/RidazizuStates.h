#pragma once

#include "game/ai/ridazizu/CalmStates.h"
#include "game/ai/ridazizu/ChaseStates.h"
#include "game/ai/ridazizu/LinkStates.h"
#include "game/ai/ridazizu/StunStates.h"
