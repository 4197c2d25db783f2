/*
 * Checks the time that follows the server once it is known, and the conversions of that time to
 * other counts. DeviceClock is frozen, so time passes only when a test advances it.
 * CustomDate::UpdateServerTime moves the server time forward, and ServerDateTime reads the result.
 * Subscribers hear of it through a separate call to DateTimeSynced.
 */
#include "base/core/ServerDateTime.h"
#include "base/core/DeviceClock.h"
#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/Process.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct ServerDateTimeTest : testing::Test {
    const DateTime start = DateTime::Utc(2024, 3, 5, 22, 30);
    // A new Process for each test, since the first test needs a state in which no server time has
    // arrived.
    Process process;

    ServerDateTimeTest() { DeviceClock::Freeze(start); }
    ~ServerDateTimeTest() override { DeviceClock::Release(); }
};

TEST_F(ServerDateTimeTest, UsesTheDeviceClockUntilTheFirstServerTime) {
    EXPECT_EQ(CustomDate::ServerNow(), start);
    CustomDate::UpdateServerTime(start + TimeSpan::FromMinutes(10));
    EXPECT_EQ(CustomDate::ServerNow(), start + TimeSpan::FromMinutes(10));

    // Equal, older and impossible times change nothing; the time continues with the device's clock.
    DeviceClock::Advance(TimeSpan::FromHours(1));
    CustomDate::UpdateServerTime(start + TimeSpan::FromMinutes(10));
    CustomDate::UpdateServerTime(start);
    CustomDate::UpdateServerTime({DateTime::MaxTicks});
    // The 10 minutes from the accepted server time plus the 60 that the device's clock advanced.
    EXPECT_EQ(CustomDate::ServerNow(), start + TimeSpan::FromMinutes(70));
}

TEST_F(ServerDateTimeTest, MeasuresTimesFromNow) {
    EXPECT_TRUE(ServerDateTime::TimeHasExpired(start));
    // The present moment itself counts as expired; a time one tick later doesn't.
    EXPECT_FALSE(ServerDateTime::TimeHasExpired(start + TimeSpan{1}));
    EXPECT_EQ(ServerDateTime::LeftUntil(start - TimeSpan::FromSeconds(2)), TimeSpan::FromSeconds(-2));
    EXPECT_EQ(ServerDateTime::UtcBeginOfDay().DateTime, DateTime::Utc(2024, 3, 5));
    EXPECT_EQ(ServerDateTime::UtcBeginOfNextDay().DateTime, DateTime::Utc(2024, 3, 6));
}

TEST_F(ServerDateTimeTest, RoundsCustomDatesTowardZero) {
    const DateTime millennium = DateTime::Utc(2000, 1, 1);
    // A custom date is the number of whole seconds since 2000. Rounding down would turn -0.5 into
    // -1 and -1.9 into -2, but 0 and -1 are expected.
    EXPECT_EQ(CustomDate::ToCustomDate(millennium + TimeSpan::FromSeconds(0.9)), 0);
    EXPECT_EQ(CustomDate::ToCustomDate(millennium - TimeSpan::FromSeconds(0.5)), 0);
    EXPECT_EQ(CustomDate::ToCustomDate(millennium - TimeSpan::FromSeconds(1.9)), -1);
    EXPECT_EQ(CustomDate::ToDateTime(86400), DateTime::Utc(2000, 1, 2));
    // The limits of a signed 32-bit count, about 68 years on either side of 2000.
    EXPECT_EQ(CustomDate::ToDateTime(std::numeric_limits<std::int32_t>::min()),
              DateTime::Utc(1931, 12, 13, 20, 45, 52));
    EXPECT_EQ(CustomDate::ToDateTime(std::numeric_limits<std::int32_t>::max()), DateTime::Utc(2068, 1, 19, 3, 14, 7));
}

TEST_F(ServerDateTimeTest, ConvertsFileTimes) {
    const ServerDateTime now = ServerDateTime::Now();
    EXPECT_EQ(ServerDateTime::FromFileTimeUtc(now.FileTimeUtc()), now);
    // File time 0 is the start of 1601. Blanks and a plus sign are accepted, and text that is no
    // number gives the present time, but a number out of range throws.
    EXPECT_EQ(ServerDateTime::FromFileTimeUtc(" +0 ").DateTime, DateTime::Utc(1601, 1, 1));
    EXPECT_EQ(ServerDateTime::FromFileTimeUtc("abc"), now);
    EXPECT_THROW(ServerDateTime::FromFileTimeUtc("-1"), OutOfRangeError);
    EXPECT_THROW(ServerDateTime::FromFileTimeUtc("9223372036854775807"), OutOfRangeError);
    EXPECT_THROW(ServerDateTime::MinValue().FileTimeUtc(), OutOfRangeError);
}

TEST_F(ServerDateTimeTest, NotifiesSubscribersAfterSynchronisation) {
    struct Waiting : Trackable {
        void Hear(DateTime now) { heard = now; }
        DateTime heard;
    } waiting;
    ServerDateTime::OnDateTimeSynced() += {&waiting, &Waiting::Hear};
    // The update must come first: DateTimeSynced passes on the server time, which is a day ahead
    // of the frozen device clock here.
    CustomDate::UpdateServerTime(start + TimeSpan::FromDays(1));
    ServerDateTime::DateTimeSynced();
    EXPECT_EQ(waiting.heard, start + TimeSpan::FromDays(1));
}

}
}
