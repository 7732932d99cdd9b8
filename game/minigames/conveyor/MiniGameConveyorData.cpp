#include "game/minigames/conveyor/MiniGameConveyorData.h"

#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "game/ai/BillboardTextView.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/levels/space/ColliderHandler.h"

REGISTER_COMPONENT(MiniGameConveyorDataView)

void MiniGameConveyorDataView::CheckAuthored(const JsonIn& in) const
{
    if (!conveyorPath || checkPointData.empty())
        return in.Report("has no belt");
    if (checkPointData.back().type != "Pack" || packableZoneData.empty())
        in.Report("doesn't end at a packing station with a lever");
    int last = 0;
    for (const CheckPointDataView& each : checkPointData)
    {
        if (each.index <= last || each.index >= int(conveyorPath->GetCurve().GetAnchorCount()))
            in.Report("has a checkpoint without an anchor of its own: " + std::to_string(each.index));
        last = each.index;
    }
}

namespace MiniGameConveyor
{
    MiniGameDataHolder::MiniGameDataHolder(DifficultyDataHolder& difficultyDataHolder,
        ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder, std::optional<std::string> folder)
        : Extends(localDataProvider, registryHolder, std::move(folder))
        , _difficultyDataHolder(difficultyDataHolder)
    {
    }

    const MiniGameConveyorConfig& MiniGameDataHolder::Config() const
    {
        return _difficultyDataHolder.GetCurrentDifficultySettings().conveyorMinigameSettings;
    }

    void MiniGameDataHolder::ResetData()
    {
        SetScore(0);
        BrokenBottles = 0;
        SetSpawnedItems(0);
    }

    void MiniGameDataHolder::SetCompleteTutorial()
    {
        Data().isCompleteTutorial = true;
        CompleteTutorial.Raise();
    }
}
