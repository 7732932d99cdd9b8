#include "game/player/PlayerControlHold.h"

#include "engine/base/Log.h"

std::shared_ptr<void> PlayerControlHold::Take()
{
    if (auto held = _held.lock())
        return held;
    const bool wasDisabled = _playerStateHolder.HasState(PlayerState::IsControlDisabled);
    const bool wasStopped = _playerStateHolder.HasState(PlayerState::IsJumpDisabled);
    const auto release = [player = Ref(_playerStateHolder), wasDisabled, wasStopped](void*)
    {
        if (!player || wasDisabled || player->HasState(PlayerState::IsCaught)
            || (!wasStopped && player->HasState(PlayerState::IsJumpDisabled)))
            return;
        Log::Guard([&] { player->SetState(PlayerState::IsControlDisabled, false); });
    };
    std::shared_ptr<void> held(this, release);
    _held = held;
    _playerStateHolder.SetState(PlayerState::IsControlDisabled, true);
    return held;
}
