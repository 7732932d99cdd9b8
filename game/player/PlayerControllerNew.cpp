#include "game/player/PlayerControllerNew.h"

#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(PlayerControllerNew)

Signal<const Vector3&, NoiseSource>& PlayerControllerNew::OnMakingNoise()
{
    static Signal<const Vector3&, NoiseSource> noise;
    return noise;
}

void PlayerControllerNew::SetNoise(NoiseSource source) { OnMakingNoise().Raise(GetTransform().GetPosition(), source); }

void PlayerControllerNew::StopPlayer()
{
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, true);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, true);
}

void PlayerControllerNew::UnStopPlayer()
{
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, false);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, false);
    _playerStateHolder->SetState(PlayerState::CanTakeItem, true);
}

void PlayerControllerNew::Catch()
{
    if (_playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    StopPlayer();
    _playerStateHolder->SetState(PlayerState::IsCaught, true);
    _catchRotation = GetTransform().GetRotation();
}

void PlayerControllerNew::UnCatch()
{
    if (!_playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    GetTransform().SetRotation(_catchRotation);
    UnStopPlayer();
    _playerStateHolder->SetState(PlayerState::IsCaught, false);
}
