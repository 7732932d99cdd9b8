/*
 * Signs in through two services side by side while the platform gives one scripted answer after
 * the other, and compares the status in which each sign-in ends. The same refusal means Canceled
 * to the first service and InternalError to the second.
 */
#include "game/services/AuthenticateUser.h"
#include "engine/platform/GameServicesPlatform.h"

#include <gtest/gtest.h>

namespace
{
    TEST(AuthenticateUser, TellsHowTheSignInEnded)
    {
        FrameLoop loop;
        GameServicesPlatform& platform = GameServicesPlatform::Current();
        PlayGamesAuthenticate user;
        GameCenterIOSAuthenticate other;
        int successes = 0;
        user.OnAuthSuccess.Add(&user, [&] { ++successes; });
        struct Case
        {
            ServiceAnswer answer;
            AuthenticationStatus status, otherStatus;
        };
        // The order counts: Never comes after Success because a sign-in without an answer leaves
        // the player authenticated as before, and the check of IsAuthenticated relies on that.
        const Case cases[]
            = {{ServiceAnswer::Refusal, AuthenticationStatus::Canceled, AuthenticationStatus::InternalError},
                {ServiceAnswer::Failure, AuthenticationStatus::InternalError, AuthenticationStatus::InternalError},
                {ServiceAnswer::Success, AuthenticationStatus::Success, AuthenticationStatus::Success},
                {ServiceAnswer::Never, AuthenticationStatus::Autenticating, AuthenticationStatus::Autenticating}};
        for (const Case& each : cases)
        {
            platform.authentication = each.answer;
            user.Authenticate();
            other.Authenticate();
            // A new call starts over at once, even after a round that has ended; the answer needs
            // the frames below.
            EXPECT_EQ(user.AuthenticationStatus(), AuthenticationStatus::Autenticating);
            for (int i = 0; i < 10; ++i)
                loop.Step(0.02);
            EXPECT_EQ(user.AuthenticationStatus(), each.status);
            EXPECT_EQ(other.AuthenticationStatus(), each.otherStatus);
            EXPECT_EQ(
                user.IsAuthenticated(), each.answer == ServiceAnswer::Success || each.answer == ServiceAnswer::Never)
                << "a silent service changes nothing";
        }
        EXPECT_EQ(successes, 1);
        // The platform is shared, so it gets its willing answer back.
        platform.authentication = ServiceAnswer::Success;
        Log::TakeProblems();
    }
}
