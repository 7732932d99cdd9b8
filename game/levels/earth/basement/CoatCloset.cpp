/*
 * Decides when the coats fall and keeps that in the lock data. Each frame notes whether the hunter
 * came near while the player was inside; when the player leaves with that mark set, and the
 * difficulty doesn't let the coats hold, the fall is saved and shown. A loss clears the saved
 * fall, so the next start doesn't find them down on its account.
 */
#include "game/levels/earth/basement/CoatCloset.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/locks/LockDataHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/RebornHandler.h"

REGISTER_COMPONENT(CoatCloset)

void CoatCloset::OnStart()
{
    _guests.Left.Add(this, &CoatCloset::Leave);
    _rebornHandler->OnPlayerLoose.Add(this, &CoatCloset::TidyUp);
    const bool isInsane = _difficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Insane;
    if ((_isBareOnInsane && isInsane) || _lockDataHolder->IsUnlocked(_uid))
        Fall();
}

bool CoatCloset::Holds() const
{
    const DifficultyMode mode = _difficultyDataHolder->GetCurrentDifficultyMode();
    return mode == DifficultyMode::Ghost || (mode == DifficultyMode::Normal && _holdsOnNormal);
}

void CoatCloset::OnFrame()
{
    static constexpr float near = 10; // metres
    const Ridazizu* hunter = _npcLevelSpawner->Ridazizu();
    // Once set, the mark outlasts the hunter's going away and is cleared only when the player
    // leaves.
    _hasHidden = _hasHidden
        || (!_guests.IsEmpty() && hunter != nullptr && hunter->GetObject().IsActive()
            && Distance(hunter->GetTransform().GetPosition(), GetTransform().GetPosition()) < near);
}

void CoatCloset::Leave(SceneObject&)
{
    if (!std::exchange(_hasHidden, false) || Holds())
        return;
    _lockDataHolder->SaveLock(_uid, true);
    Fall();
}

void CoatCloset::Fall()
{
    _hung->SetActive(false);
    _heap->SetActive(true);
    GetObject().SetActive(false);
}

void CoatCloset::TidyUp()
{
    if (_lockDataHolder->IsUnlocked(_uid))
        _lockDataHolder->SaveLock(_uid, false);
}
