/*
 * Spawns the running dendroids and prepares them for patrol. SpawnCheckpoint waits for the spawned
 * views, then passes the level data to each runner, which takes its patrol points from the safe
 * zones.
 */
#include "game/minigames/dendroid/MiniDendroidSpawner.h"

#include "engine/animation/Animator.h"
#include "engine/graph/Graph.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ParticleSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/level/zones/CollisionProvider.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(MiniDendroidRunnerView)

void MiniDendroidRunnerView::Init(MiniDendroidData& data)
{
    for (const MiniDendroidSafeZoneData& zone : data.safeZones)
        SetPatrolPoints(zone.patrolPoints);
}

void MiniDendroidRunnerView::HandleBulletHit(BulletAttribute attributes)
{
    // Either attribute is enough for the popup. Other bullets have no effect here, and no hit
    // changes any health.
    if (BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze)
        || BulletHelper::HasAttribute(attributes, BulletAttribute::Shock))
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::MINI_DENDROID_HIT_WRONG());
}

Task<> MiniDendroidSpawner::SpawnCheckpoint()
{
    const SpawnProvider::Views runners = co_await _spawnProvider.SpawnAsync({SpawnType::MiniDendroidCheckPoints});
    // Views of another type are skipped, and without data the runners are left without Init.
    for (const Ref<View>& each : runners)
        if (auto* runner = dynamic_cast<MiniDendroidRunnerView*>(each.Get()); runner != nullptr && _data != nullptr)
            runner->Init(*_data);
}
