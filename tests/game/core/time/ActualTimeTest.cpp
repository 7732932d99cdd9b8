/*
 * Drives the game's clock against a scripted time service, and checks how TimeHelper parses dates.
 * The fixture wires the time classes to a fake network and a fake place, while WebRequest::script
 * notes the address of a request in urls and replies with the test's answer. A test sets answer
 * first, resolves the clock with time(), lets scripted seconds pass with Wait, and then looks at
 * Ahead or at the number of requests.
 */
#include "engine/platform/WebRequest.h"
#include "game/core/constants/BuildSettings.h"
#include "game/core/constants/OnlineServices.h"
#include "game/core/time/TimeHelper.h"
#include "tests/Story.h"
#include "tests/game/data/SaveFolder.h"

namespace
{
    struct Network : Implements<IInternetStatus>
    {
        bool HasInternet() const override { return isOnline; }
        // The assignment is evaluated before Raise is entered, so a listener that asks HasInternet
        // already gets the new state.
        void Switch(bool on) { OnInternetStatusChange.Raise(isOnline = on); }
        bool isOnline = true;
    };
    struct Place : Implements<ILocaleHolder>
    {
        const std::optional<std::string>& CountryCode() const override { return zone; }
        const std::optional<std::string>& ContinentName() const override { return zone; }
        const std::optional<std::string>& TimeZone() const override { return zone; }
        void Init() override {}
        // One value serves as country, continent and time zone; without it the clock sends no
        // request.
        std::optional<std::string> zone = "Europe/Vilnius";
    };

    class ActualTimeTest : public testing::Test
    {
    protected:
        ActualTimeTest()
        {
            run.loop.isScripted = true;
            OnlineServices::Get().timeService = "https://time.test";
            WebRequest::script = [this](const std::string& url)
            {
                urls.push_back(url);
                return answer();
            };
        }
        ~ActualTimeTest() override
        {
            // script captures this, and urls and answer are destroyed before run, so it has to go
            // before the members do.
            WebRequest::script = nullptr;
            OnlineServices::Get().timeService.clear();
        }
        void Wait(double seconds)
        {
            // Rounding can add a step: ten times 0.1 sums up to just under 1, so Wait(1) takes
            // eleven.
            for (double time = 0; time < seconds; time += 0.1)
                run.loop.Step(0.1);
        }
        // Seconds that the game's clock is ahead of the device's.
        std::int64_t Ahead() { return (time().NowMilliseconds() - TimeHelper::DeviceMilliseconds()) / 1000; }
        TimeHelper& time() { return run.container.Resolve<TimeHelper>(); }
        static std::string TimeIn(std::int64_t seconds, const std::string& offset)
        {
            return "{\"unixtime\": " + std::to_string(TimeHelper::DeviceMilliseconds() / 1000 + seconds)
                + ", \"utc_offset\": \"" + offset + "\"}";
        }

        // The container in run refers to network and place, so they are declared before it and
        // outlive it.
        SaveFolder folder;
        Network network;
        Place place;
        SaveRun run{[this](Container& container)
            {
                container.Bind<RegistryHolder, IHoldersRegistry>().To<RegistryHolder>();
                BindDataHolder<ActualTimeDataHolder, ActualTimeData>(container);
                container.Bind<IInternetStatus>().Instance(network);
                container.Bind<ILocaleHolder>().Instance(place);
                container.Bind<ActualTime>().To<ActualTime>();
                container.Bind<TimeHelper>().To<TimeHelper>();
            }};
        std::vector<std::string> urls;
        std::function<WebRequest::Answer()> answer;
    };

    TEST_F(ActualTimeTest, LearnsTheTimeAndOnceADayTheZone)
    {
        place.zone.reset();
        std::string offset = "+05:30";
        answer = [&] { return WebRequest::Answer{WebResult::Success, 200, TimeIn(1000, offset)}; };
        int updates = 0;
        time().OnUpdateTime.Add(&network, [&] { ++updates; });
        Wait(5);
        EXPECT_EQ(Ahead(), 0);
        EXPECT_TRUE(urls.empty()) << "nobody knows the zone yet";

        place.zone = "Europe/Vilnius";
        Wait(1);
        ASSERT_EQ(urls.size(), 1u);
        EXPECT_TRUE(urls[0].ends_with("/api/timezone/Europe/Vilnius")) << urls[0];
        // Only the whole hours of "+05:30" count: 1000 + 18000 = 19000 seconds.
        EXPECT_EQ(Ahead(), 1000 + 5 * 3600);
        EXPECT_EQ(updates, 1);

        offset = "-03:30";
        // Time for one more update but not for two. The answer brings a new offset, yet the one
        // learned less than a day ago stays.
        Wait(11);
        EXPECT_EQ(updates, 2);
        EXPECT_EQ(Ahead(), 1000 + 5 * 3600);
        // Makes the last look at the zone a day old, so the next "-03:30" is taken, as -3 hours:
        // 1000 - 10800 = -9800.
        run.container.Resolve<ActualTimeDataHolder>().Data().lastUpdateOffsetTimeZone -= 24 * 3600;
        Wait(11);
        EXPECT_EQ(Ahead(), 1000 - 3 * 3600);
    }

    TEST_F(ActualTimeTest, IgnoresAnswersThatAreNoTime)
    {
        // In turn: no time, a time long past, one that fits 64 bits as seconds but not as
        // milliseconds, a text, no JSON, an empty body, and a good body with another status than
        // 200.
        const WebRequest::Answer answers[] = {{WebResult::Success, 200, R"({"utc_offset": "+05:00"})"},
            {WebResult::Success, 200, R"({"unixtime": 1000000000, "utc_offset": "+05:00"})"},
            {WebResult::Success, 200, R"({"unixtime": 9000000000000000000, "utc_offset": "+05:00"})"},
            {WebResult::Success, 200, R"({"unixtime": "soon"})"}, {WebResult::Success, 200, "<html>"},
            {WebResult::Success, 200, {}}, {WebResult::Success, 204, TimeIn(1000, "+05:00")}};
        std::size_t next = 0;
        answer = [&] { return answers[next++ % std::size(answers)]; };
        time();
        Wait(11 * double(std::size(answers)));
        // Six failures would end the requests, as GivesUpAfterSixFailures shows, so a seventh
        // request proves that these answers don't count as such.
        EXPECT_GE(urls.size(), std::size(answers)) << "none of them is a failure";
        EXPECT_EQ(Ahead(), 0);

        // An offset that can't be read doesn't spoil the time: it counts as zero.
        answer = [&] { return WebRequest::Answer{WebResult::Success, 200, TimeIn(60, "noon")}; };
        Wait(11);
        EXPECT_EQ(Ahead(), 60);
    }

    TEST_F(ActualTimeTest, GivesUpAfterSixFailures)
    {
        answer = [] { return WebRequest::Answer{WebResult::ProtocolError, 500, {}}; };
        time();
        Wait(100);
        EXPECT_EQ(urls.size(), 6u);
        network.Switch(false);
        network.Switch(true);
        Wait(20);
        EXPECT_EQ(urls.size(), 6u);
    }

    TEST_F(ActualTimeTest, AReconnectionStartsAgainAfterFourFailuresButNotAfterFive)
    {
        answer = [] { return WebRequest::Answer{WebResult::ConnectionError, 0, {}}; };
        time();
        while (urls.size() < 4)
            Wait(1);
        network.Switch(false);
        Wait(30);
        EXPECT_EQ(urls.size(), 4u);
        network.Switch(true);
        Wait(1);
        EXPECT_EQ(urls.size(), 5u);
        // Now neither the reconnection nor the 30 seconds after it bring a sixth request.
        network.Switch(false);
        network.Switch(true);
        Wait(30);
        EXPECT_EQ(urls.size(), 5u);
    }

    TEST(TimeHelper, ParsesTwoExactFormats)
    {
        using namespace std::chrono;
        DateTime time;
        EXPECT_TRUE(TimeHelper::TryParse("29.02.2024 23:59", time));
        EXPECT_EQ(time, sys_days(February / 29 / 2024) + hours(23) + minutes(59));
        EXPECT_TRUE(TimeHelper::TryParse("01.12.2023", time));
        // Digits, separators and length have to match exactly, and the date has to exist: 2023 has
        // no 29 February, and a day has no hour 24.
        for (const char* text : {"", "1.12.2023", " 01.12.2023", "01.12.2023 ", "29.02.2023", "01.12.2023 24:00",
                 "2023.12.01", "01.12.2023 10:00:00", "01/12/2023"})
            EXPECT_FALSE(TimeHelper::TryParse(text, time)) << text;
    }
}
