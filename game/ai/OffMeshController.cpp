/*
 * Switches a navigation link on and off by the signals of the Ridazizu and of a breakable glass.
 * The spawn event connects it to both, and OnDisable removes these connections along with the
 * event subscription.
 */
#include "game/ai/OffMeshController.h"

#include "game/ai/ElevatorOffMeshLink.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/props/BrokenGlass.h"

REGISTER_COMPONENT(OffMeshController)
REGISTER_COMPONENT(ElevatorOffMeshLink)

void OffMeshController::Inject() { _eventAggregator->Subscribe<INpcLevelSpawnEvent>(this); }

void OffMeshController::OnEvent(EventTag<INpcLevelSpawnEvent>)
{
    if (Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu())
    {
        ridazizu->ActivateMeshLinks.Add(this, &OffMeshController::ActivateOffMeshLink);
        ridazizu->DisableMeshLinks.Add(this, &OffMeshController::DeactivateOffMeshLink);
    }
    if (brokenGlass)
        brokenGlass->OnGlassBroken.Add(this, &OffMeshController::ActivateOffMeshLink);
    // Sets the link's first state without waiting for a signal: open if there is no glass or it is
    // broken, closed otherwise.
    ActivateOffMeshLink();
}

void OffMeshController::ActivateOffMeshLink()
{
    // Despite the name this can also close the link: while the glass is whole, a signal from the
    // Ridazizu leaves it disabled.
    if (offMeshLink)
        offMeshLink->SetEnabled(!brokenGlass || brokenGlass->isBroken);
}

void OffMeshController::DeactivateOffMeshLink()
{
    if (offMeshLink)
        offMeshLink->SetEnabled(false);
}

void OffMeshController::OnDisable()
{
    if (Ridazizu* ridazizu = _npcLevelSpawner->Ridazizu())
    {
        ridazizu->ActivateMeshLinks.Remove(this, &OffMeshController::ActivateOffMeshLink);
        ridazizu->DisableMeshLinks.Remove(this, &OffMeshController::DeactivateOffMeshLink);
    }
    if (brokenGlass)
        brokenGlass->OnGlassBroken.Remove(this, &OffMeshController::ActivateOffMeshLink);
    _eventAggregator->UnSubscribe<INpcLevelSpawnEvent>(this);
}
