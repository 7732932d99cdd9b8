/*
 * Checks that PlayerStateHolder reads combined flags as one question that needs them all, and
 * signals a write even when it changes nothing.
 */
#include "game/player/PlayerStateHolder.h"

#include <gtest/gtest.h>

TEST(PlayerStateHolder, FlagsAreReadTogetherAndEveryWriteIsTold)
{
    PlayerStateHolder state;
    int told = 0;
    Object listener;
    state.OnStateChange.Add(&listener, [&] { ++told; });
    const PlayerState both = PlayerState::IsSitting | PlayerState::IsJumping;
    state.SetState(PlayerState::IsSitting, true);
    state.SetState(PlayerState::IsSitting, true);
    EXPECT_EQ(told, 2);
    EXPECT_FALSE(state.HasState(both));
    EXPECT_TRUE(state.HasState(PlayerState::None));
    // Only IsSitting is set here, yet both must be set afterwards: a mixed pair is filled up, not
    // flipped flag by flag.
    state.ToggleState(both);
    EXPECT_TRUE(state.HasState(both));
    state.ToggleState(both);
    EXPECT_FALSE(state.HasState(PlayerState::IsSitting));
}
