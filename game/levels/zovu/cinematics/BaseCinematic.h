#pragma once

#include "engine/animation/Timeline.h"
#include "game/data/configuration/CommonConfig.h"

class HudHandler;
class PlayerStateHolder;

// Why a cinematic plays.
enum class CinematicSource
{
    Unknown = 0,
    QuestIntro = 1,
    QuestFinal = 2, // it covers the level for good
    QuestFail = 3,
    QuestCustom = 4
};
BOOST_DESCRIBE_ENUM(CinematicSource, Unknown, QuestIntro, QuestFinal, QuestFail, QuestCustom)

// Plays a timeline in the middle of a level, on the root of its template.
class BaseCinematic : public Component
{
public:
    void Play(CinematicSource source); // returns at once

    Signal<> Ending; // the level is back; never for QuestFinal
    Signal<> CinematicEnd; // it is over

private:
    void OnStopTimeLine(Timeline& director);

    Ref<Timeline> _director;
    CinematicSource _source = CinematicSource::Unknown;
    Service<HudHandler> _hudHandler{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    BOOST_DESCRIBE_CLASS(BaseCinematic, (), (), (), (_director))
};

// One of the tutorial, with a button that skips all of it.
class TutorialCinematic : public BaseCinematic
{
public:
    void Init(const TutorialCinematicSetting& setting) { _setting = setting; } // before it plays
    const TutorialCinematicSetting& Setting() const { return _setting; }

    Signal<> TutorialEnd; // the button was pressed; what follows is the listener's business

private:
    TutorialCinematicSetting _setting;
    BOOST_DESCRIBE_CLASS(TutorialCinematic, (BaseCinematic), (), (), ())
};
