/*
 * Wakes the sleeping Ridazizu once, at the player's first entry.
 */
#include "game/devtools/TestAmbush.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/spawning/NpcLevelSpawner.h"

REGISTER_COMPONENT(TestAmbush)

void TestAmbush::OnTriggerEnter(Collider& other)
{
    Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu();
    // The exchange comes last, so other visitors, or an entry before the Ridazizu exists, don't
    // use up the ambush.
    if (ridazizu != nullptr && EntityExtensions::IsPlayer(other.GetObject()) && !std::exchange(_isSprung, true))
        ridazizu->SetActiveAi(true);
}
