/*
 * Takes a Clock through a row of simulated server starts on one in-memory database and measures
 * how far its time ends up from the real time. Each start makes a new Clock, so only what Write
 * leaves in the store reaches the next one. The real time moves on by two hours per start,
 * whatever the machine shows.
 */
#include "server/foundation/Clock.h"

#include "base/core/DeviceClock.h"
#include "base/core/Process.h"
#include "server/store/Database.h"
#include "server/store/Migrations.h"

#include <gtest/gtest.h>
#include <limits>
#include <vector>

namespace tolvex::server {

namespace {

constexpr double year = 365 * 24;

struct ClockTest : testing::Test {
    Process process;
    Database store{":memory:"};
    DateTime real = DateTime::Utc(2026, 6, 1, 12);

    ClockTest() { BringUpToDate(store, ""); }
    // The device clock is shared by the whole test program, so later tests would otherwise find it
    // frozen.
    ~ClockTest() override { DeviceClock::Release(); }

    // Starts the server for an hour while the machine's clock is wrong by this many hours, and then turns it off for
    // another hour. Returns how many hours the world was ahead of the real time at the end.
    double Play(double wrong, double skipped = 0) {
        DeviceClock::Freeze(real);
        DeviceClock::SetWrong(TimeSpan::FromHours(wrong));
        Clock clock(store);
        const DateTime before = clock.Now();
        clock.Skip(static_cast<std::int32_t>(skipped * 3600));
        DeviceClock::Advance(TimeSpan::FromHours(1));
        clock.Advance(std::numeric_limits<std::int32_t>::max());
        EXPECT_GE((clock.Now() - before).TotalHours(), 1) << "time never goes back";
        clock.Write();
        // `real` is still the time of the start, so the hour that has passed since is taken off.
        const double ahead = (clock.Now() - real).TotalHours() - 1;
        real = real + TimeSpan::FromHours(2);
        return ahead;
    }
};

}

TEST_F(ClockTest, AWrongClockOfTheMachineDoesNotMoveTheWorldForGood) {
    struct Case {
        const char* name;
        std::vector<double> wrong; // in each start
        double ahead;              // in the last one
    };
    // A world that is ahead loses an hour of its lead while the server is off: {0, 5, 0, 0} gives
    // 0, 5, 4 and 3. Two years ahead, only one of the three later pauses is lost.
    const Case cases[] = {
        {"behind, and then right", {0, -5, -5, 0, -5, 0}, 0},
        {"years behind, and then right", {0, -2 * year, -2 * year, 0}, 0},
        {"years behind at each start, as with an empty battery", {0, -2 * year, -2 * year - 2, -2 * year - 4, 0}, 0},
        {"behind for good", {0, -5, -5, -5, -5, -5}, -5},
        {"ahead", {0, 5}, 5},
        {"ahead, and then right: the world waits while the server is off", {0, 5, 0, 0}, 3},
        {"long after it was ahead", {0, 5, 0, 0, 0, 0, 0, 0}, 0},
        {"years ahead, and then right: trainings go on while the server is off", {0, 2 * year, 0, 0, 0}, 2 * year - 1},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        store.Run("UPDATE clock SET Ahead = 0, Reached = 0, Machine = 0");
        double ahead = 0;
        for (const double wrong : one.wrong)
            ahead = Play(wrong);
        EXPECT_NEAR(ahead, one.ahead, 0.01);
    }
}

TEST_F(ClockTest, KeepsTimeThatWasSkippedOnPurpose) {
    EXPECT_NEAR(Play(0, 72), 72, 0.01);
    // The machine's clock went back, so the world stood still for the hour off: 72 - 1 = 71. The
    // right clock then gives that hour back.
    EXPECT_NEAR(Play(-5), 71, 0.01);
    EXPECT_NEAR(Play(0), 72, 0.01);
}

}
