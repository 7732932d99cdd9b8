/*
 * Puts stuns, a freezing bullet and a capture on a live player and reads what they leave in his
 * flags, the blocking window, the screen overlays and the camera. Effects start with a call on the
 * controller and run out as frames are stepped, so the checks depend on the step counts before
 * them. The arrow test stands apart: it moves a goal about in eye space and measures where the
 * arrow points.
 */
#include "engine/ui/Graphic.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct Victim : PlayerJourney
    {
        PlayerControllerNew& player = *Journey::Find("player").Find<PlayerControllerNew>();
        PlayerStateHolder& state = Get<PlayerStateHolder>();
        IWindowHandler& windows = game.GetContainer().Resolve<IWindowHandler>();

        bool IsStopped() { return state.HasState(PlayerState::IsControlDisabled); }
        bool IsBlocked() { return windows.IsOpen(WindowType::ScreenBlocker); }
    };

    TEST(PlayerEffectsHelper, AShortFirstStunLeavesNothingBehind)
    {
        Victim game;
        game.player.Stun(StunType::Hit, 0.005f, false);
        EXPECT_FALSE(game.IsStopped());
        game.Step(120);
        // A window that is still opening counts too, since it would block the screen later, with
        // no stun left to close it.
        EXPECT_FALSE(game.windows.IsOpenOrOpening(WindowType::ScreenBlocker));
        EXPECT_TRUE(game.Sees("You are stunned!"));
    }

    TEST(PlayerEffectsHelper, TheLastEffectCounts)
    {
        Victim game;
        EXPECT_TRUE(game.player.CanBeStunned(StunType::Hit, 1));
        game.player.Stun(StunType::Hit, 1, false);
        game.Step(30);
        EXPECT_TRUE(game.IsStopped() && game.IsBlocked());
        EXPECT_FALSE(game.player.CanBeStunned(StunType::Hit, 1));
        game.player.Stun(StunType::Shocked, 3, false);
        game.Step(120);
        // Counted from the first stun, the second came at frame 30 and this is frame 150. An end
        // of the first that freed him regardless would show here.
        EXPECT_TRUE(game.IsStopped() && game.IsBlocked()) << "the first one's end isn't the second one's";
        const SceneObject& daze = game.Journey::Find("player/screen/daze");
        EXPECT_TRUE(daze.IsActive()) << "he sees that he can't look round yet";
        game.player.HandleBulletHit(BulletAttribute::Freeze);
        game.Step(90);
        const auto& frost = *game.Journey::Find("player/screen/frost").Find<Graphic>();
        EXPECT_NEAR(frost.GetColor().a, 0.6f, 0.01f);
        EXPECT_FALSE(daze.IsActive());
        // The bullet came at frame 150. He must still be held 270 frames after it and be free at
        // 330, so the freeze decides the end, not the stuns before it.
        game.Step(180);
        EXPECT_TRUE(game.IsStopped() && game.IsBlocked());
        game.Step(60);
        EXPECT_FALSE(game.IsStopped() || game.IsBlocked() || game.state.HasState(PlayerState::IsFrozen));
        EXPECT_FALSE(frost.GetObject().IsActive());
        EXPECT_EQ(game.Journey::Find("player/camera").GetLocalEulerAngles(), Vector3::zero);
    }

    TEST(PlayerEffectsHelper, ABulletFreesNobodyWhoIsCaught)
    {
        Victim game;
        game.player.Catch();
        game.player.HandleBulletHit(BulletAttribute::Freeze);
        game.Step(5);
        EXPECT_TRUE(game.state.HasState(PlayerState::IsCaught));
        EXPECT_TRUE(game.IsStopped());
        game.player.Catch();
        // One UnCatch must be enough after two catches and a bullet: catches aren't counted, and
        // the bullet leaves no hold of its own on a caught player.
        game.player.UnCatch();
        EXPECT_FALSE(game.IsStopped());
    }

    TEST(HelpArrow, TurnsHimRoundToWhatLiesBehind)
    {
        Victim game;
        SceneObject& goal = game.GetScene().Add("Goal");
        HelpArrow& arrow = *game.player.HelpArrow();
        arrow.SetTarget(&goal);
        const Transform& eyes = game.Eyes();
        // The arrow's forward is split into its parts along the eyes' right and up. What points
        // along the line of sight is missing from both, so a short result means an arrow seen
        // end-on.
        const auto seen = [&](const Vector3& place) // right and up, as he sees it point
        {
            goal.SetPosition(eyes.TransformPoint(place));
            game.Step(2);
            const Vector3 way = arrow.GetTransform().GetForward();
            return Vector2{Dot(way, eyes.GetRight()), Dot(way, eyes.GetUp())};
        };
        EXPECT_GT(seen({0, 0, 8}).y, 0.8f);
        EXPECT_GT(seen({8, 0, 0}).x, 0.9f);
        EXPECT_LT(seen({-6, 0, -6}).x, -0.9f);
        // Depends on the call before, which left the arrow pointing left. The goal is now about 4
        // degrees to the right of straight behind, too little to switch sides; the next one, at
        // about 27 degrees, is enough.
        EXPECT_LT(seen({0.5f, 0, -8}).x, -0.9f) << "nearly straight behind him it doesn't jump to the other side";
        EXPECT_GT(seen({4, 0, -8}).x, 0.9f);
        // The goal lies 1.4 below the eyes. At 0.8 ahead that is about 60 degrees down, so an
        // arrow aimed straight at it would point largely away from him.
        for (float ahead = 0.8f; ahead < 3; ahead += 0.05f) // on the floor: end-on it would be but a disc
            EXPECT_GT(seen({0.1f, -1.4f, ahead}).Length(), 0.8f) << ahead;
    }
}
