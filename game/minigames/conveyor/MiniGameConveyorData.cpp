/*
 * Checks the authored belt against the settings of each difficulty, and looks after the counters
 * of a run. The check walks the belt over the same cuts that InitDataBuilder makes for play, so
 * the times it finds are those of the real segments. The data holder takes its numbers from the
 * current difficulty and tells listeners when the score, the spawned count or the tutorial
 * changes.
 */
#include "game/minigames/conveyor/MiniGameConveyorData.h"

#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "game/ai/BillboardTextView.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/zones/ColliderHandler.h"
#include "game/minigames/conveyor/InitDataBuilder.h"

REGISTER_COMPONENT(MiniGameConveyorDataView)

// How long a bottle is in a section, stations included.
static float SecondsInside(
    const MiniGameConveyorDataView& belt, const BoxCollider& section, const MiniGameConveyorConfig& config)
{
    const auto isInside = [&](const Vector3& place)
    {
        // Measured in the box's own space, so a turned section is judged rightly. A point on the
        // border is inside.
        const Vector3 local = section.GetTransform().InverseTransformPoint(place) - section.GetCenter();
        const Vector3 half = section.GetSize() / 2;
        return std::abs(local.x) <= half.x && std::abs(local.y) <= half.y && std::abs(local.z) <= half.z;
    };
    constexpr float step = 0.05f; // metres
    float seconds = 0;
    int anchor = 0;
    for (const CheckPointDataView& each : belt.checkPointData)
    {
        const VertexPath way
            = MiniGameConveyor::InitDataBuilder::Cut(*belt.conveyorPath, std::exchange(anchor, each.index), each.index);
        // Each sample inside stands for 5 cm of travel: at a speed of 0.5 that is 0.1 seconds. The
        // sum can therefore be off by about a step at each border.
        for (float at = 0; at < way.GetLength(); at += step)
            seconds += isInside(way.GetPointAtDistance(at)) ? step / config.speed : 0;
        // The loop stops short of the end, where the station is. Its wait counts only if the
        // station itself lies in the section.
        seconds += isInside(way.GetPointAtDistance(way.GetLength())) ? config.waitCheckPoint : 0;
    }
    return seconds;
}

void MiniGameConveyorDataView::CheckAuthored(const JsonIn& in) const
{
    if (!conveyorPath || checkPointData.empty())
        return in.Report("has no belt");
    if (checkPointData.back().type != "Pack" || packableZoneData.empty())
        in.Report("doesn't end at a packing station with a lever");
    // Starting at 0 rules out anchor 0, where the belt begins. Indexes must rise, so each cut has
    // at least one curve; with 5 anchors the highest is 4.
    int last = 0;
    bool areKnown = true;
    for (const CheckPointDataView& each : checkPointData)
    {
        const bool isKnown = each.index > last && each.index < int(conveyorPath->GetCurve().GetAnchorCount());
        areKnown = areKnown && isKnown;
        if (!isKnown)
            in.Report("has a checkpoint without an anchor of its own: " + std::to_string(each.index));
        last = each.index;
    }
    // Cut would reach outside the path's points with such an anchor, so the times aren't worked
    // out.
    if (!areKnown)
        return;
    DifficultySettings settings;
    for (const char* mode : {"Normal", "Hard", "Insane"}) // the others lie over the first
    {
        // The same settings object is reused on purpose, so the order counts: Insane lies over
        // Hard as well as Normal.
        Records::FromText(Assets::LoadText("RemoteConfigs/DifficultySettings" + std::string(mode)), settings);
        const MiniGameConveyorConfig& config = settings.conveyorMinigameSettings;
        // A section without a box collider isn't measured. The throw is added because the lever is
        // already active during it: a waitRotation of 4 allows 4.5 seconds.
        for (const RotatableZoneDataView& each : rotatableZoneData)
            if (const auto* section = each.zoneTriggerHandler->GetObject().Find<BoxCollider>(); section != nullptr
                && SecondsInside(*this, *section, config) > config.waitRotation + ConveyorLeverView::ThrowTime)
                in.Report("has a lever that rests before a bottle is through its section, in " + std::string(mode));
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
        // Looked up at each call, so it follows a change of difficulty.
        return _difficultyDataHolder.GetCurrentDifficultySettings().conveyorMinigameSettings;
    }

    void MiniGameDataHolder::ResetData()
    {
        // Goes through the setters, so that whatever shows these counts returns to zero as well.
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
