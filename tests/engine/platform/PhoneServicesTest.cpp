#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/CloudPlatform.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/GameServicesPlatform.h"
#include "engine/platform/Network.h"
#include "engine/platform/NotificationPlatform.h"
#include "tests/Story.h"

namespace
{
    void Step(FrameLoop& loop, int frames)
    {
        for (int i = 0; i < frames; ++i)
            loop.Step(0.02);
    }

    TEST(AdvertPlatform, TellsHowAnAdvertEnded)
    {
        FrameLoop loop;
        AdvertPlatform adverts;
        EXPECT_FALSE(adverts.IsReady(AdvertKind::Rewarded)) << "not started";
        adverts.Start();
        Object listener;
        adverts.shown.Add(&listener, [](AdvertKind) { Tell("shown"); });
        adverts.fillsScreen.Add(&listener, [](const auto&, bool) { Tell("suspended"); });
        adverts.completed.Add(&listener, [](AdvertKind) { Tell("reward"); });
        adverts.closed.Add(&listener, [](AdvertKind) { Tell("closed"); });
        adverts.failedToShow.Add(&listener, [](AdvertKind, const std::string&) { Tell("failed"); });
        const auto show = [&](AdvertKind kind, ServiceAnswer answer)
        {
            adverts.showing = answer;
            adverts.Show(kind);
            EXPECT_EQ(Story(), "") << "never inside the call";
            Step(loop, 5);
            return Story();
        };
        EXPECT_EQ(show(AdvertKind::Rewarded, ServiceAnswer::Success), "shown suspended reward closed");
        EXPECT_EQ(show(AdvertKind::Rewarded, ServiceAnswer::Refusal), "shown suspended closed");
        EXPECT_EQ(show(AdvertKind::Interstitial, ServiceAnswer::Success), "shown suspended closed");
        EXPECT_EQ(show(AdvertKind::Interstitial, ServiceAnswer::Failure), "failed");
        EXPECT_EQ(show(AdvertKind::Interstitial, ServiceAnswer::Never), "");

        EXPECT_FALSE(adverts.IsReady(AdvertKind::AppOpen));
        adverts.LoadAppOpen();
        Step(loop, 3);
        EXPECT_TRUE(adverts.IsReady(AdvertKind::AppOpen));
        show(AdvertKind::AppOpen, ServiceAnswer::Success);
        EXPECT_FALSE(adverts.IsReady(AdvertKind::AppOpen)) << "used up";
    }

    TEST(PhoneServices, AnswerAsTheyAreTold)
    {
        FrameLoop loop;
        GameServicesPlatform games;
        NotificationPlatform notes;
        games.Activate();
        for (const ServiceAnswer answer : {ServiceAnswer::Refusal, ServiceAnswer::Failure, ServiceAnswer::Success})
        {
            games.authentication = notes.permission = answer;
            const auto signIn = games.Authenticate();
            const auto permission = notes.AskPermission();
            EXPECT_FALSE(signIn.IsDone() || permission.IsDone());
            Step(loop, 4);
            ASSERT_TRUE(signIn.IsDone() && permission.IsDone());
            EXPECT_EQ(signIn.GetOutcome()->Take(), answer);
            EXPECT_EQ(games.IsSignedIn(), answer == ServiceAnswer::Success);
            EXPECT_EQ(notes.HasPermission(), answer == ServiceAnswer::Success);
        }
        games.authentication = ServiceAnswer::Never;
        const auto never = games.Authenticate();
        Step(loop, 50);
        EXPECT_FALSE(never.IsDone());
        games.Vanish();
    }

    TEST(NotificationPlatform, KeepsOneNotePerId)
    {
        NotificationPlatform notes;
        EXPECT_FALSE(notes.Schedule(1, {"Lost", {}, {}, {}, {}, {}, "news"}));
        notes.RegisterChannel({"news", "News", {}});
        notes.Schedule(1, {"Old", {}, {}, {}, {}, {}, "news"});
        notes.Schedule(1, {"New", {}, {}, {}, "shop", {}, "news"});
        notes.Schedule(2, {"Other", {}, {}, {}, {}, {}, "news"});
        notes.Cancel(2);
        ASSERT_EQ(notes.GetWaiting().size(), 1u);
        EXPECT_EQ(notes.GetWaiting().at(1).title, "New");
        notes.Open(1);
        EXPECT_EQ(notes.GetOpeningData(), "shop");
    }

    TEST(Network, AnswersAPingInAScriptedRun)
    {
        FrameLoop loop;
        loop.isScripted = true;
        const Ping ping("192.0.2.1");
        EXPECT_FALSE(ping.IsDone());
        Step(loop, 4);
        EXPECT_TRUE(ping.IsDone());
        CloudPlatform::Current().isOnline = false;
        const Ping lost("192.0.2.1");
        Step(loop, 20);
        EXPECT_FALSE(lost.IsDone() || Network::IsReachable());
        CloudPlatform::Current().isOnline = true;
    }

    TEST(Desktop, OpensWebPagesOnly)
    {
        EXPECT_TRUE(Links::Open("https://www.zanthor.example/store?id=1"));
        for (const char* address : {"", "https://", "http://plain.example", "file:///etc/passwd", "--help",
                 "https://a.example/ -x", "javascript:alert(1)"})
            EXPECT_FALSE(Links::Open(address)) << address;
        EXPECT_EQ(Links::GetLastOpened(), "https://www.zanthor.example/store?id=1");
        Log::TakeProblems();
        Clipboard::SetText("id 5");
        EXPECT_EQ(Clipboard::GetText(), "id 5");
    }
}
