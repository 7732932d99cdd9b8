#pragma once

#include "engine/base/Implements.h"
#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

// The player's momentary condition; flags.
enum class PlayerState
{
    None = 0,
    IsSitting = 1,
    IsGrounded = 2,
    IsJumping = 4,
    CarryItem = 8,
    CanTakeItem = 16,
    IsHidingItem = 32,
    IsSwipingItem = 64,
    IsDroppingItem = 128,
    IsCaught = 256,
    IsInHouse = 512,
    IsJumpDisabled = 1024,
    IsControlDisabled = 2048,
    IsFrozen = 4096,
    IsDangerousZone = 8192,
    IsPlayerInSafeZone = 16384,
    IsThrowing = 32768,
    IsInitialized = 65536,
    CanTakeOtherItem = 131072,
    IsTakingItemFromInventory = 262144,
    IsCanNotStartCinematic = 524288
};
BOOST_DESCRIBE_ENUM(PlayerState, None, IsSitting, IsGrounded, IsJumping, CarryItem, CanTakeItem, IsHidingItem,
    IsSwipingItem, IsDroppingItem, IsCaught, IsInHouse, IsJumpDisabled, IsControlDisabled, IsFrozen, IsDangerousZone,
    IsPlayerInSafeZone, IsThrowing, IsInitialized, CanTakeOtherItem, IsTakingItemFromInventory, IsCanNotStartCinematic)

constexpr PlayerState operator|(PlayerState a, PlayerState b) { return PlayerState(int(a) | int(b)); }

struct IPlayerStateReader
{
    virtual ~IPlayerStateReader() = default;
    virtual bool HasState(PlayerState mask) const = 0; // every flag of the mask
};

// The flags that all who deal with the player read. Every write is told, also one that changes nothing.
class PlayerStateHolder : public Implements<IPlayerStateReader>
{
public:
    void SetState(PlayerState flags, bool value)
    {
        _state = PlayerState(value ? int(_state) | int(flags) : int(_state) & ~int(flags));
        OnStateChange.Raise();
    }
    bool HasState(PlayerState mask) const override
    {
        const int held = _safeKeepers.empty() ? 0 : int(PlayerState::IsPlayerInSafeZone);
        return (int(mask) & ~(int(_state) | held | (_isAway ? int(away) : 0))) == 0;
    }
    // As it was written, whoever keeps him: for those who undo their own writing.
    bool HasOwnState(PlayerState mask) const { return (int(mask) & ~int(_state)) == 0; }
    // Nobody hunts him as long as somebody holds him: a cinematic. The zones that he enters and leaves go on counting.
    void HoldInSafety(const Object* keeper, bool isHeld)
    {
        std::erase(_safeKeepers, keeper);
        if (isHeld)
            _safeKeepers.push_back(keeper);
        OnStateChange.Raise();
    }
    // A mini-game plays in his place: whoever asks finds him caught already, safe and without controls. What is written
    // meanwhile counts afterwards.
    void SetAway(bool isAway)
    {
        _isAway = isAway;
        OnStateChange.Raise();
    }
    bool IsAway() const { return _isAway; }
    void ToggleState(PlayerState flags) { SetState(flags, !HasState(flags)); } // clears them only when all are set

    Signal<> OnStateChange;

private:
    static constexpr PlayerState away = PlayerState::IsCaught | PlayerState::IsPlayerInSafeZone
        | PlayerState::IsJumpDisabled | PlayerState::IsControlDisabled;

    PlayerState _state = PlayerState::None;
    bool _isAway = false;
    std::vector<const Object*> _safeKeepers;
};
