#pragma once

#include "game/ai/AiEvents.h"
#include "game/ai/BaseBehaviour.h"
#include "game/player/NoiseSource.h"

class PlayerStateHolder;

// The first-person player of a level.
class PlayerControllerNew : public Extends<BaseBehaviour, IRidazizuStunnedEvent>
{
public:
    void Inject(::PlayerStateHolder& playerStateHolder) { _playerStateHolder = &playerStateHolder; }

    static Signal<const Vector3&, NoiseSource>& OnMakingNoise(); // heard by everyone, of every player
    void SetNoise(NoiseSource source);

    void StopPlayer();
    void UnStopPlayer();
    void Catch();
    void UnCatch();
    void OnEvent(EventTag<IRidazizuStunnedEvent>) override { UnCatch(); }

private:
    PlayerStateHolder* _playerStateHolder = nullptr;
    Quaternion _catchRotation;

    BOOST_DESCRIBE_CLASS(PlayerControllerNew, (BaseBehaviour), (), (), ())
};
