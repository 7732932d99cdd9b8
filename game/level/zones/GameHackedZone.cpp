/*
 * Switches the level's policeman off when the spawn event comes, and sends him after the player
 * once the hacked floor is hit. OnHit takes itself off the signal first, so a second hit starts
 * nothing, and leaves the rest to CallPoliceman, which waits, wakes him and spawns the effect, the
 * latter even if there is no policeman.
 */
#include "game/level/zones/GameHackedZone.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/effects/PlayerEffectsHelper.h"

REGISTER_COMPONENT(GameHackedZone)

void GameHackedZone::Inject() { _eventAggregator->Subscribe<INpcLevelSpawnEvent>(this); }

void GameHackedZone::OnStart() { _playerRaycaster->HackedGameZoneHit.Add(this, &GameHackedZone::OnHit); }

void GameHackedZone::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    if (Policeman* policeman = _npcLevelSpawner->Policeman())
        policeman->GetObject().SetActive(false);
}

void GameHackedZone::OnHit()
{
    _playerRaycaster->HackedGameZoneHit.Remove(this, &GameHackedZone::OnHit);
    StartRoutine(CallPoliceman());
}

Routine GameHackedZone::CallPoliceman()
{
    co_await Seconds(PolicemanSpawnDelay);
    if (Policeman* policeman = _npcLevelSpawner->Policeman())
    {
        policeman->GetObject().SetActive(true);
        co_await EndOfFrame();
        // Asked for again, because he may be gone after the wait for the end of the frame.
        if (Policeman* there = _npcLevelSpawner->Policeman())
            there->SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, there->PlayerController);
    }
    _playerEffectsHelper->SpawnHackedEffect();
}
