/*
 * Plays a timeline and raises CutSceneCompleteEvent when it stops; the stop handler is added at
 * each Play and removes itself.
 */
#include "game/levels/zovu/cinematics/CutScene.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CutScene)

void CutScene::Play()
{
    _director->stopped.Add(this, &CutScene::OnStopTimeLine);
    _director->Play();
}

void CutScene::OnStopTimeLine(Timeline& director)
{
    director.stopped.Remove(this, &CutScene::OnStopTimeLine);
    CutSceneCompleteEvent.Raise();
}
