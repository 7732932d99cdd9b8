/*
 * Samples the body's speed in each fixed step and turns it, on contact, into a noise of one of
 * three strengths. Without a Ridazizu to hear it, or when the Ridazizu itself is touched, nothing
 * is raised.
 */
#include "game/level/props/NoiseGenerator.h"

#include "engine/physics/Physics.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(NoiseGenerator)

void NoiseGenerator::OnFixedStep()
{
    if (!_rBody)
        _rBody = GetObject().Find<Rigidbody>();
    _velocity = _rBody && !_rBody->IsKinematic() ? _rBody->GetVelocity().Length() : 0;
}

void NoiseGenerator::OnContact(const Contact& contact)
{
    Ridazizu* ridazizu = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu();
    if (ridazizu == nullptr || _velocity < _quiet || &contact.object == &ridazizu->GetObject())
        return;
    // Each limit belongs to the louder side: with the defaults, 2 is weak, 3.5 medium and 7
    // strong.
    const NoiseSource source = _velocity < _medium ? NoiseSource::WeakThrow
        : _velocity < _strong                      ? NoiseSource::MediumThrow
                                                   : NoiseSource::StrongThrow;
    PlayerControllerNew::OnMakingNoise().Raise(GetTransform().GetPosition(), source);
}
