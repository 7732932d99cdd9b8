/*
 * Switches the timeline and the animation players and particle systems under the film to real
 * time; nothing here switches them back.
 */
#include "game/level/cinematics/RealTime.h"

#include "engine/animation/Timeline.h"
#include "engine/render/ParticleSystem.h"

void PlayInRealTime(SceneObject& film, Timeline& director)
{
    director.clock = AnimationClock::Real;
    for (AnimationPlayer* each : film.FindAllInChildren<AnimationPlayer>(true))
        each->clock = AnimationClock::Real;
    for (ParticleSystem* each : film.FindAllInChildren<ParticleSystem>(true))
        each->ignoresTimeScale = true;
}
