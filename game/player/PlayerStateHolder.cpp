/*
 * Lends flags for as long as the caller keeps the returned pointer: its deleter takes one equal
 * entry out again if the holder still lives.
 */
#include "game/player/PlayerStateHolder.h"

#include "engine/base/Log.h"

std::shared_ptr<void> PlayerStateHolder::Hold(PlayerState flags)
{
    _held.push_back(flags);
    OnStateChange.Raise();
    return {this, [holder = Ref<PlayerStateHolder>(*this), flags](void*)
        {
            if (holder)
                holder->Release(flags);
        }};
}

void PlayerStateHolder::Release(PlayerState flags)
{
    _held.erase(std::find(_held.begin(), _held.end(), flags));
    Log::Guard([this] { OnStateChange.Raise(); });
}
