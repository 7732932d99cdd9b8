/*
 * Plays a timeline at once, with player, HUD and listed objects switched over for its duration.
 * Play sets the stage and starts the timeline, whose stopped event leads to OnStopTimeLine, which
 * reverses the switch and reports completion. _isPlaying lets OnDestroy resume a game that is
 * still paused.
 */
#include "game/level/cinematics/CutScene.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/cinematics/RealTime.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(CutScene)

void CutScene::Play()
{
    // Removing first keeps a repeated Play from subscribing twice and completing twice.
    director->stopped.Remove(this, &CutScene::OnStopTimeLine);
    director->stopped.Add(this, &CutScene::OnStopTimeLine);
    _isPlaying = true;
    Show(true);
    if (pauseGame)
    {
        _timeManager->PauseGame(this);
        PlayInRealTime(GetObject(), *director);
    }
    _hudHandler->SetHudActive(false);
    director->Play();
}

void CutScene::Show(bool isCutScene)
{
    _playerController->GetObject().SetActive(!isCutScene);
    const auto show = [&](const std::vector<CrossSceneObjectRef<SceneObject>>& list, bool isShown)
    {
        for (const auto& each : list)
            if (auto* object = _crossSceneObjectsHolder->Get<SceneObject>(each.ObjectName))
                object->SetActive(isShown);
    };
    // The order matters for an object in both lists: the second call wins, so it is visible during
    // the scene and hidden afterwards.
    show(objectsToHide, !isCutScene);
    show(objectsToShow, isCutScene);
}

void CutScene::OnStopTimeLine(Timeline& timeline)
{
    // _isPlaying stays true on this path, so OnDestroy still resumes the game.
    if (!GetScene().IsOpen()) // the level ends: nothing to give back
        return;
    timeline.stopped.Remove(this, &CutScene::OnStopTimeLine);
    _isPlaying = false;
    Show(false);
    if (pauseGame)
        _timeManager->ResumeGame(this);
    if (finalPlayerOrientation)
        _playerController->SetPositionAndRotation(
            finalPlayerOrientation->GetPosition(), finalPlayerOrientation->GetRotation());
    _hudHandler->SetHudActive(true);
    CutSceneCompleteEvent.Raise();
}

void CutScene::OnDestroy()
{
    if (_isPlaying && pauseGame)
        _timeManager->ResumeGame(this);
}
