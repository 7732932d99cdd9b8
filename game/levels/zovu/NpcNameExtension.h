#pragma once

#include "engine/frame/Frame.h"
#include "game/ai/INpcName.h"

class ViewPool;

namespace INpcNameExtension
{
    // Hangs the character's name above it, if it wants one. Without a root: above its own place.
    Task<> SpawnBillboard(Ref<INpcName> npc, ViewPool& viewPool, Ref<Transform> lookTarget, Ref<Transform> root = {});
}
