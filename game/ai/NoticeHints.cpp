/*
 * Opens a popup the first time a hunter begins a chase, and the first time one walks to a
 * destination after being idle, patrolling or interacting. The spawn event connects it to the
 * hunters' state changes, and flags in the global data record which text has been told.
 */
#include "game/ai/NoticeHints.h"

#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

NoticeHints::NoticeHints(
    NpcLevelSpawner* npcLevelSpawner, GlobalDataHolder& globalDataHolder, IWindowHandler& windowHandler)
    : _npcLevelSpawner(npcLevelSpawner)
    , _globalDataHolder(globalDataHolder)
    , _windowHandler(windowHandler)
{
}

void NoticeHints::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    for (BaseAI* hunter : std::initializer_list<BaseAI*>{_npcLevelSpawner->Ridazizu(), _npcLevelSpawner->Policeman()})
        if (hunter != nullptr)
            hunter->OnStateChanged.Add(this, &NoticeHints::OnStateChange);
}

void NoticeHints::OnStateChange(BaseAI& hunter, State& state)
{
    // Tells a walk caused by a noise from other walks: Patrol followed by WalkToDestination brings
    // the hint, ChasePlayer followed by WalkToDestination does not.
    const EnemyState before = hunter.PreviousEnemyState();
    if (!hunter.GetObject().IsActive())
        return;
    if (IsChasing(state.StateType()))
        TellOnce(_globalDataHolder.Data().hasBeenSeen,
            &hunter == _npcLevelSpawner->Policeman()
                ? LocalizationTerms::POLICEMAN_SHOUTS() + " " + LocalizationTerms::POLICEMAN_SEES()
                : LocalizationTerms::HUNTER_SEES());
    else if (state.StateType() == StateAiType::WalkToDestination
        && (before == EnemyState::Idle || before == EnemyState::Patrol || before == EnemyState::Interact))
        TellOnce(_globalDataHolder.Data().hasBeenHeard, LocalizationTerms::HUNTER_HEARS());
}

void NoticeHints::TellOnce(bool& isTold, const std::string& text)
{
    // The exchange sets the flag and returns its old value, so the window opens only on the change
    // from false to true.
    if (!std::exchange(isTold, true))
        _windowHandler.OpenWindow(WindowType::PopupText, text);
}
