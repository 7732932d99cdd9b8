#include "game/player/PlayerControlHold.h"

#include "engine/base/Log.h"

std::shared_ptr<void> PlayerControlHold::Take()
{
    if (auto held = _held.lock())
        return held;
    const bool wasDisabled = _playerStateHolder.HasOwnState(PlayerState::IsControlDisabled);
    const bool wasStopped = _playerStateHolder.HasOwnState(PlayerState::IsJumpDisabled);
    const auto release = [player = Ref(_playerStateHolder), wasDisabled, wasStopped](void*)
    {
        if (!player || wasDisabled || player->HasOwnState(PlayerState::IsCaught)
            || (!wasStopped && player->HasOwnState(PlayerState::IsJumpDisabled)))
            return;
        Log::Guard([&] { player->SetState(PlayerState::IsControlDisabled, false); });
    };
    std::shared_ptr<void> held(this, release);
    _held = held;
    _playerStateHolder.SetState(PlayerState::IsControlDisabled, true);
    return held;
}
