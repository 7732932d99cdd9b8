/*
 * Tests two developer tools: a clock that cheat data can shift or replace, and a log holder with a
 * fixed capacity.
 */
#include "game/devtools/cheats/CheatData.h"
#include "game/devtools/cheats/DebugLogReceiverHolder.h"
#include "tests/game/shop/StoreRun.h"

#include <gmock/gmock.h>

namespace
{
    TEST(CheatData, ShiftsTheClockOrPutsTheDevicesInItsPlace)
    {
        const SaveFolder saves;
        StoreRun run;
        const auto holder
            = std::make_unique<CheatsSaveDataHolder>(run.Get<ILocalDataProvider>(), run.Get<RegistryHolder>());
        CheatData& data = holder->Data();
        TimeHelperWrapper clock(run.Get<ActualTime>(), *holder);
        // The two clocks are read one after the other, hence the tolerance of 50 ms in the checks.
        const auto shift = [&] { return double(clock.NowMilliseconds() - run.Get<TimeHelper>().NowMilliseconds()); };
        EXPECT_NEAR(shift(), 0, 50);
        data.offset = -3600000;
        EXPECT_NEAR(shift(), -3600000, 50);
        data.useLocalTime = true;
        // The offset of minus one hour is still set, but local time takes precedence: device time
        // plus its zone, with no shift.
        EXPECT_NEAR(double(clock.NowMilliseconds()),
            double(TimeHelper::DeviceMilliseconds() + std::chrono::milliseconds(TimeHelper::DeviceZone()).count()), 50);
    }

    TEST(DebugLogReceiver, KeepsColouredMessagesAndBeginsAnewWhenItIsFull)
    {
        DebugLogReceiverHolder holder;
        Log::Warning("careful <size=200>");
        holder.LogMessageReceived("wrong", "somewhere", LogType::Assert);
        ASSERT_EQ(holder.Logs().size(), 2u);
        // A zero-width space after the bracket keeps the message's own tag from being read as
        // markup inside the colour tag.
        EXPECT_EQ(holder.Logs()[0].GetText(false), "<color=yellow>careful <\u200Bsize=200></color>");
        EXPECT_EQ(holder.Logs()[1].GetText(true), "wrong\nsomewhere");
        // Two entries exist already, so this fills the holder exactly; the next message clears it
        // and stays as the single entry.
        for (std::size_t i = 2; i < DebugLogReceiverHolder::MaxLogs; ++i)
            holder.LogMessageReceived("more", "", LogType::Log);
        EXPECT_EQ(holder.Logs().size(), DebugLogReceiverHolder::MaxLogs);
        holder.LogMessageReceived("last", "", LogType::Log);
        EXPECT_EQ(holder.Logs().size(), 1u);
        holder.Dispose();
        Log::Warning("unheard");
        EXPECT_EQ(holder.Logs().size(), 1u);
    }
}
