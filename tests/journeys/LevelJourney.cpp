#include "tests/journeys/LevelJourney.h"

#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/SceneController.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"
#include "game/minigames/patrols/PatrollingUnit.h"
#include "game/player/PlayerAction.h"
#include "tests/journeys/MainRoad.h"

void LevelJourney::LeaveInPeace()
{
    auto& characters = Get<NpcLevelSpawner>();
    Until("the hunter is there",
        [&] { return characters.Ridazizu() != nullptr && characters.Ridazizu()->IsInitialized(); });
    Step(60);
    characters.Ridazizu()->SetIgnorePlayer(true);
    if (characters.Policeman() != nullptr)
        characters.Policeman()->GetObject().SetActive(false);
    for (ScorpionDrone* each : GetScene().FindAll<ScorpionDrone>())
        each->GetObject().SetActive(false);
    for (MinigamePatrollingUnitView* each : GetScene().FindAll<MinigamePatrollingUnitView>())
        each->GetObject().SetActive(false);
}

void LevelJourney::EnterNextLevel()
{
    WaitFor("Tap to continue", 1800);
    EnterLevel();
}

BackpackItem& LevelJourney::FindItem(const std::string& uid, Place place)
{
    const auto things = GetScene().FindAll<BackpackItem>();
    const auto found = std::find_if(things.begin(), things.end(), [&](auto* each) { return each->Uid == uid; });
    if (found == things.end())
        Fail("finds no " + uid, place);
    return **found;
}

void LevelJourney::Pick(const std::string& uid, Place place)
{
    BackpackItem& item = FindItem(uid, place);
    const ItemType type = item.GetItemType();
    Use(item.GetObject(), place);
    UntilTaken(type, uid, place);
    Reached();
}

void LevelJourney::PickHere(const std::string& uid, Place place)
{
    BackpackItem& item = FindItem(uid, place);
    const ItemType type = item.GetItemType();
    const Vector3 goal = item.GetObject().GetPosition();
    WalkTo(goal, 1, place);
    LookAt(goal, place);
    Step(5);
    Press("Action", place);
    UntilTaken(type, uid, place);
}

void LevelJourney::Own(const std::string& uid, Place place)
{
    Get<ItemsReferencesMediator>().AddToInventory(FindItem(uid, place), false);
    Get<PlayerAction>().OnInventoryUpdate.Raise();
    Step(5);
}

void LevelJourney::UntilTaken(ItemType type, const std::string& uid, Place place)
{
    Until(
        uid + " is taken", [&] { return Get<ItemsHolder>().IsInInventory(type, uid); }, 300, place);
    Step(60);
}

void LevelJourney::Unlock(const std::string& id, Place place)
{
    if (!Find(id).Find<LockBase>()->IsLocked())
        return;
    Use(Find(id), place);
    Until(
        id + " is open", [&] { return !Find(id).Find<LockBase>()->IsLocked(); }, 400, place);
    Step(90);
    Reached();
}

void LevelJourney::Reached()
{
    if (interruption)
        interruption(*this);
}

void LevelJourney::StartAgain()
{
    game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
    EnterNextLevel();
    CalmHunters();
}

void LevelJourney::CalmHunters()
{
    const std::string& level = game.GetContainer().Resolve<SceneController>().RunningLevelName();
    if (level == "Level2")
        Get<Level2RidazizuCaller>().CallRidazizu();
    if (level == "RoviZav")
        Get<RoviZavRidazizuSpawner>().SpawnRidazizu();
    LeaveInPeace();
}
