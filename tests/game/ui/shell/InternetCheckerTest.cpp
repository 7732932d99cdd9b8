/*
 * Drives the connection checker through going online, losing the network, regaining it and staying
 * away too long. Its events are told to a story, and each reading holds only what was told since
 * the one before.
 */
#include "engine/platform/CloudPlatform.h"
#include "game/services/InternetCheckerController.h"
#include "tests/Story.h"

namespace
{
    TEST(InternetChecker, TellsChangesAndWhenPlayHasWaitedTooLong)
    {
        FrameLoop loop;
        loop.isScripted = true;
        auto& platform = CloudPlatform::Current();
        const auto owned = std::make_unique<InternetCheckerController>();
        InternetCheckerController& checker = *owned;
        checker.OnInternetStatusChange.Add(&checker, [](bool isOnline) { Tell(isOnline ? "online" : "offline"); });
        checker.OnNoInternetTimeOutEvent.Add(&checker, [] { Tell("timeout"); });
        const auto wait = [&](double seconds)
        {
            // Time is simulated in steps of 0.1. Rounding can add one step: ten of them sum to
            // just under 1, so wait(1) takes eleven.
            for (double passed = 0; passed < seconds; passed += 0.1)
                loop.Step(0.1);
        };
        wait(1);
        EXPECT_FALSE(checker.HasInternet()) << "nobody has asked yet";
        checker.StartInternetChecking();
        wait(1);
        EXPECT_TRUE(checker.HasInternet());
        // Later checks with the same answer must not tell "online" again.
        wait(45);
        EXPECT_EQ(Story(), "online");

        platform.isOnline = false; // no network at all
        wait(25);
        EXPECT_EQ(Story(), "offline");
        platform.isOnline = true;
        wait(25);
        EXPECT_EQ(Story(), "online");

        checker.StartInternetChecking();
        platform.isOnline = false; // while the ping is on its way
        wait(8);
        EXPECT_EQ(Story(), "offline");
        // The timeout falls between roughly 8 and 18 seconds after the loss.
        wait(10);
        EXPECT_EQ(Story(), "timeout");
        platform.isOnline = true;
    }
}
