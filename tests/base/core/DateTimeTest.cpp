/*
 * Checks that local times follow a changed TZ variable within one process, including days on which
 * the clocks change.
 */
#include "base/core/DateTime.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace tolvex {

TEST(DateTimeTest, FollowsTheTimeZoneWhileTheGameRuns) {
    struct Case {
        const char* zone;
        DateTime utc;
        DateTime local;
    };
    // Berlin skips from 2:00 to 3:00 at 1:00 UTC. Lord Howe goes back by half an hour, so 15:00
    // UTC is 1:30 there.
    const Case cases[]{
        {"Pacific/Niue", DateTime::Utc(2027, 3, 1, 10, 59), DateTime::Utc(2027, 2, 28, 23, 59)},
        {"Pacific/Kiritimati", DateTime::Utc(2027, 2, 28, 10), DateTime::Utc(2027, 3, 1)},
        {"Europe/Berlin", DateTime::Utc(2027, 3, 28, 0, 59, 59), DateTime::Utc(2027, 3, 28, 1, 59, 59)},
        {"Europe/Berlin", DateTime::Utc(2027, 3, 28, 1), DateTime::Utc(2027, 3, 28, 3)},
        {"Australia/Lord_Howe", DateTime::Utc(2027, 4, 3, 14, 59), DateTime::Utc(2027, 4, 4, 1, 59)},
        {"Australia/Lord_Howe", DateTime::Utc(2027, 4, 3, 15), DateTime::Utc(2027, 4, 4, 1, 30)},
    };
    const char* const before = std::getenv("TZ");
    // Copied because setenv may invalidate the pointer's text.
    const std::string kept = before ? before : "";
    for (const Case& one : cases) {
        setenv("TZ", one.zone, 1);
        // The expected time is built as UTC, so its text ends in Z.
        EXPECT_EQ(one.utc.ToLocal().ToText() + "Z", one.local.ToText()) << one.zone;
    }
    before ? setenv("TZ", kept.c_str(), 1) : unsetenv("TZ");
}

}
