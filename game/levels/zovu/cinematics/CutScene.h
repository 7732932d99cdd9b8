#pragma once

#include "engine/animation/Timeline.h"

// The simple way to play a timeline in a level.
class CutScene : public Component
{
public:
    void Play();
    Signal<> CutSceneCompleteEvent;

private:
    void OnStopTimeLine(Timeline& director);
    Ref<Timeline> _director;
    BOOST_DESCRIBE_CLASS(CutScene, (), (), (), (_director))
};
