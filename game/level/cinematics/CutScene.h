#pragma once

#include "engine/animation/Timeline.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"

class HudHandler;
class PlayerControllerNew;
class TimeManager;

// The simple way to play a timeline in a level: no covers, and the hunters go on unless it pauses the game. Objects of
// its lists end in fixed states: the hidden ones shown, the shown ones hidden.
class CutScene : public Component
{
public:
    void Play();
    Signal<> CutSceneCompleteEvent;

    void OnDestroy() override;

private:
    void OnStopTimeLine(Timeline& timeline);
    void Show(bool isCutScene);

    Ref<Timeline> director;
    Ref<Transform> finalPlayerOrientation;
    bool pauseGame = false;
    std::vector<CrossSceneObjectRef<SceneObject>> objectsToHide, objectsToShow;
    bool _isPlaying = false;
    Service<PlayerControllerNew> _playerController{this};
    Service<HudHandler> _hudHandler{this};
    Service<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    Service<TimeManager> _timeManager{this};
    BOOST_DESCRIBE_CLASS(
        CutScene, (), (), (), (director, finalPlayerOrientation, pauseGame, objectsToHide, objectsToShow))
};
