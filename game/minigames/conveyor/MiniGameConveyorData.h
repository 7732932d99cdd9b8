/*
 * Describes the bottle line as the level's author sets it up, and holds what the game keeps about
 * it. The view component is plain data that InitDataBuilder and the tutorial read;
 * MiniGameDataHolder joins one saved flag with counters that belong to the present run. The
 * BOOST_DESCRIBE lists name the members for reflection, so a new authored or saved field has to be
 * added there too.
 */
#pragma once

#include "engine/animation/BezierPath.h"
#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"
#include "game/minigames/conveyor/ZoneData.h"

class ColliderHandler;
class DifficultyDataHolder;
struct MiniGameConveyorConfig;

// A station at one of the path's anchors: "Wait", "Fill", "Paint" or "Pack", which is the last.
struct CheckPointDataView
{
    // At least 1, since anchor 0 is where the belt begins, and higher than that of the station
    // before.
    int index = 0;
    // Compared letter by letter: the tutorial waits for "Fill" and "Paint", and the authoring
    // check wants "Pack" at the end.
    std::string type;
};
BOOST_DESCRIBE_STRUCT(CheckPointDataView, (), (index, type))

struct TutorialDataView
{
    // In the order in which the tutorial shows them: at the bottle's first stop, at "Fill" and at
    // "Paint".
    Ref<ConveyorLeverView> firstLever, secondLever, thirdLever;
};
BOOST_DESCRIBE_STRUCT(TutorialDataView, (), (firstLever, secondLever, thirdLever))

// The bottle line as it stands in the level.
class MiniGameConveyorDataView : public Component
{
public:
    void OnDisable() override { Disable.Raise(); }
    void CheckAuthored(const JsonIn& in) const override; // each lever lasts for a bottle's way, in each difficulty

    Signal<> Disable;

    Ref<Transform> spawnPoint;
    Ref<BezierPath> conveyorPath;
    // In the order of the belt, because each segment begins at the anchor of the entry before.
    std::vector<CheckPointDataView> checkPointData;
    // The authoring check measures each section by the box collider on its trigger handler's
    // object, so the handler must be set.
    std::vector<RotatableZoneDataView> rotatableZoneData;
    // At least one, or the authoring check reports the belt.
    std::vector<PackableZoneDataView> packableZoneData;
    Ref<CrabColaBoxView> crabColaBoxView;
    Ref<::BillboardTextView> spawnedAmountBillBoard;
    Ref<MeshRenderer> sinkColaMeshRenderer;
    std::shared_ptr<Material> conveyorMaterial;
    Ref<InteractableFlow> starter;
    Ref<Transform> backPackItemSpawnPoint;
    TutorialDataView tutorialDataView;
    std::vector<Ref<ColliderHandler>> playerExitTriggerHandler;
    std::vector<Ref<Transform>> workSoundPoints;

private:
    // These stand in the macro's list of public members; a private one would belong in the last
    // list.
    BOOST_DESCRIBE_CLASS(MiniGameConveyorDataView, (),
        (spawnPoint, conveyorPath, checkPointData, rotatableZoneData, packableZoneData, crabColaBoxView,
            spawnedAmountBillBoard, sinkColaMeshRenderer, conveyorMaterial, starter, backPackItemSpawnPoint,
            tutorialDataView, playerExitTriggerHandler, workSoundPoints),
        (), ())
};

struct MiniGameConveyorSaveData
{
    // While this is false, Start runs the tutorial with its single bottle.
    bool isCompleteTutorial = false;
    bool operator==(const MiniGameConveyorSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(MiniGameConveyorSaveData, (), (isCompleteTutorial))

namespace MiniGameConveyor
{
    // What is saved of the bottle game, and the counters of the present run, which aren't.
    class MiniGameDataHolder : public Extends<DataHolder<MiniGameConveyorSaveData>, IResetGameProgressEvent>
    {
    public:
        MiniGameDataHolder(DifficultyDataHolder& difficultyDataHolder, ILocalDataProvider& localDataProvider,
            RegistryHolder& registryHolder, std::optional<std::string> folder = {});
        const MiniGameConveyorConfig& Config() const; // of the current difficulty
        int Score() const { return _score; }
        int SpawnedItems() const { return _spawnedItems; }
        // The value is stored before the signal, so a listener that reads Score sees the new one.
        // Setting an equal value still raises it.
        void SetScore(int score) { ChangeScore.Raise(_score = score); }
        void SetSpawnedItems(int count) { ChangeSpawnedItem.Raise(_spawnedItems = count); }
        void ResetData();
        void SetCompleteTutorial();
        void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }

        // Plain fields without a signal: a listener isn't told when they change and has to read
        // them.
        int Health = 0, BrokenBottles = 0;
        Signal<int> ChangeScore, ChangeSpawnedItem;
        Signal<> CompleteTutorial;

    private:
        DifficultyDataHolder& _difficultyDataHolder;
        int _score = 0, _spawnedItems = 0;
    };
}
