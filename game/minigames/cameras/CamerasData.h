#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"

// The search through the neighbour's cameras: what lasts between its games.

struct PoliceCamerasSessionData // for as long as the program runs
{
    std::optional<std::vector<std::string>> savedGlyphUids; // those still to be found; none: the next game has new ones
    int completionCount = 0;
    float timeLeft = 0; // seconds that a closed game had left
    bool operator==(const PoliceCamerasSessionData&) const = default;
};
BOOST_DESCRIBE_STRUCT(PoliceCamerasSessionData, (), (savedGlyphUids, completionCount, timeLeft))

struct PoliceCamerasPersistentData
{
    int rewardsCollected = 0, glyphsProgress = 0;
    bool isSkinboxPending = false; // won, and not drawn yet
    bool isCinematicWatched = false;
    bool operator==(const PoliceCamerasPersistentData&) const = default;
};
BOOST_DESCRIBE_STRUCT(
    PoliceCamerasPersistentData, (), (rewardsCollected, glyphsProgress, isSkinboxPending, isCinematicWatched))

enum class TutorialStage
{
    First = 10,
    Second = 20,
    Third = 30,
    Fourth = 40,
    Fifth = 50
};
BOOST_DESCRIBE_ENUM(TutorialStage, First, Second, Third, Fourth, Fifth)

struct TutorData
{
    std::vector<TutorialStage> passedStages;
    bool operator==(const TutorData&) const = default;
};
BOOST_DESCRIBE_STRUCT(TutorData, (), (passedStages))

class CamerasMiniGameDataHolder : public Extends<DataHolder<PoliceCamerasSessionData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    bool IsReplay() { return Data().completionCount >= 1 && !Data().savedGlyphUids.has_value(); } // it costs apples
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }

protected:
    bool BlockSave() const override { return true; }
};

class CamerasMinigamePersistentDataHolder
    : public Extends<DataHolder<PoliceCamerasPersistentData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Data().glyphsProgress = 0; }
};

class CamerasMiniGameTutorialHolder : public Extends<DataHolder<TutorData>>
{
public:
    using Extends::Extends;
};
