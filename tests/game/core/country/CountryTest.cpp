/*
 * Feeds LocaleHolder scripted web answers and the duration and clock parsers short texts. The
 * locale test goes through a real scene and frame loop, because the request needs frames to be
 * answered; the parsers are called directly. Refused input shows up as a dash, as -1 or as an
 * exception.
 */
#include "engine/platform/WebRequest.h"
#include "engine/scene/Scene.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/core/constants/OnlineServices.h"
#include "game/core/country/JiraTimeDurationParser.h"
#include "game/core/country/LocaleHolder.h"
#include "tests/Story.h"

namespace
{
    TEST(LocaleHolder, TakesWhatTheServiceKnows)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        auto& host = scene.Add("Host").Add<GlobalAsyncProcessor>();
        scene.Open();
        // Returns country, continent and time zone in that order, with a dash for what is not
        // known.
        const auto ask = [&](WebRequest::Answer answer)
        {
            WebRequest::script = [&](const std::string&) { return answer; };
            OnlineServices::Get().geolocationService = "https://place.test";
            LocaleHolder place(host);
            place.Init();
            for (int i = 0; i < 6; ++i)
                loop.Step(0.02);
            // The script refers to this call's answer, so it must be removed before the lambda
            // returns.
            WebRequest::script = nullptr;
            OnlineServices::Get().geolocationService.clear();
            return place.CountryCode().value_or("-") + " " + place.ContinentName().value_or("-") + " "
                + place.TimeZone().value_or("-");
        };
        EXPECT_EQ(ask({WebResult::Success, 200,
                      R"({"geoplugin_countryCode": "LT", "geoplugin_timezone": "Europe/Vilnius", "other": 1})"}),
            "LT - Europe/Vilnius");
        // None of these passes as a zone name, so the value is left out as if the service had not
        // sent it.
        for (const char* zone : {"../../admin", "Europe/Vilnius?x=1", "/etc", "a b", "a%2fb"})
            EXPECT_EQ(
                ask({WebResult::Success, 200, "{\"geoplugin_timezone\": \"" + std::string(zone) + "\"}"}), "- - -")
                << zone;
        Log::TakeProblems();
        // An answer that cannot be read leaves the values empty without a word in the log, while a
        // failed connection is logged.
        EXPECT_EQ(ask({WebResult::Success, 200, "<html>"}), "- - -");
        EXPECT_TRUE(Log::TakeProblems().empty());
        EXPECT_EQ(ask({WebResult::ConnectionError, 0, {}}), "- - -");
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>{"[LocaleHolder] Error: no answer"});
    }

    TEST(JiraTime, ReadsDurations)
    {
        const auto seconds = [](const std::string& text, std::uint16_t days, std::uint16_t hours) -> std::int64_t
        {
            try
            {
                return JiraTimeStringExtensions::ParseJiraTime(text, days, hours).count();
            }
            catch (const std::out_of_range&)
            {
                // Only out_of_range becomes -1; another exception would fail the test.
                return -1;
            }
        };
        struct
        {
            const char* text;
            std::uint16_t daysPerWeek, hoursPerDay;
            // With 5 days of 8 hours, 1w 2d 3h is 40 + 16 + 3 = 59 hours, and 4m 5s adds 245
            // seconds. Units must be lower case, go from large to small and follow their number
            // directly. A number too large is refused alone, but after a good part only that part
            // counts, hence 3600. A week of 0 or 8 days or a day of 25 hours is refused.
            std::int64_t seconds;
        } const cases[] = {{"1w 2d 3h 4m 5s", 5, 8, 59 * 3600 + 245}, {"1w 2d 3h 4m 5s", 7, 24, 219 * 3600 + 245},
            {"\t1w2d ", 5, 8, 56 * 3600}, {"90s", 5, 8, 90}, {"2d 1w", 5, 8, -1}, {"1W", 5, 8, -1}, {"5 m", 5, 8, -1},
            {"  ", 5, 8, -1}, {"", 5, 8, -1}, {"1h 99999999999m", 5, 8, 3600}, {"99999999999m", 5, 8, -1},
            {"2147483647w", 7, 24, -1}, {"1h", 0, 8, -1}, {"1h", 8, 8, -1}, {"1h", 7, 25, -1}};
        for (const auto& each : cases)
            EXPECT_EQ(seconds(each.text, each.daysPerWeek, each.hoursPerDay), each.seconds) << each.text;
    }

    TEST(JiraTime, ReadsClockTimes)
    {
        using JiraTimeStringExtensions::ParseActualTime;
        EXPECT_EQ(ParseActualTime("09:30").count(), 9 * 3600 + 1800);
        // Spaces around the parts are allowed, and the 59 seconds are dropped.
        EXPECT_EQ(ParseActualTime(" 21 : 05:59").count(), 21 * 3600 + 300);
        for (const char* text : {"", "9", "nine:30", "09:30x", "09:"})
            EXPECT_ANY_THROW(ParseActualTime(text)) << text;
    }
}
