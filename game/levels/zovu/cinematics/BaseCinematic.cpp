/*
 * Plays a timeline with the HUD hidden and the player in the safe zone state; when it stops, the
 * state is lifted, the end is signalled and, except after QuestFinal, the HUD returns.
 */
#include "game/levels/zovu/cinematics/BaseCinematic.h"

#include "engine/scene/RegisterComponent.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(BaseCinematic)
REGISTER_COMPONENT(TutorialCinematic)

void BaseCinematic::Play(CinematicSource source)
{
    _source = source;
    GetObject().SetActive(true);
    _hudHandler->SetHudActive(false);
    _playerStateHolder->SetState(PlayerState::IsPlayerInSafeZone, true);
    _director->stopped.Add(this, &BaseCinematic::OnStopTimeLine);
    _director->Play();
}

void BaseCinematic::OnStopTimeLine(Timeline& director)
{
    // Play subscribes anew each time, so a replay would otherwise end twice.
    director.stopped.Remove(this, &BaseCinematic::OnStopTimeLine);
    if (_source != CinematicSource::QuestFinal)
    {
        _hudHandler->SetHudActive(true);
        Ending.Raise();
    }
    CinematicEnd.Raise();
    _playerStateHolder->SetState(PlayerState::IsPlayerInSafeZone, false);
}
