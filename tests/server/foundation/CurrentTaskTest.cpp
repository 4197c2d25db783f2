/*
 * Checks that with a seed, a task's random number depends on its name, its subject and how often
 * that pair has begun, but not on other tasks in between. A different seed gives different
 * numbers.
 */
#include "server/foundation/CurrentTask.h"

#include <gtest/gtest.h>
#include <vector>

namespace tolvex::server {

namespace {

std::uint32_t DrawIn(CurrentTask& task, const std::string& name, std::int64_t subject) {
    task.Begin(name, subject);
    // The generator comes from a static call and not from `task`, so Begin has to come right
    // before the draw.
    return CustomRandom::Random().Next();
}

}

// Otherwise a test could fail because a job happened to run before its request.
TEST(CurrentTaskTest, WithASeedEachTaskHasItsOwnRandomNumbers) {
    CurrentTask quiet;
    quiet.Seed(7);
    const std::vector alone{DrawIn(quiet, "Recruit", 1), DrawIn(quiet, "Recruit", 1), DrawIn(quiet, "Recruit", 1)};
    EXPECT_NE(alone[0], alone[1]);
    EXPECT_NE(alone[0], DrawIn(quiet, "Recruit", 2));

    CurrentTask busy;
    busy.Seed(7);
    std::vector<std::uint32_t> amongOthers;
    for (int i = 0; i < 3; ++i) {
        DrawIn(busy, "Midnight", i);
        amongOthers.push_back(DrawIn(busy, "Recruit", 1));
        DrawIn(busy, "Recruit", 2);
    }
    EXPECT_EQ(amongOthers, alone);

    CurrentTask other;
    other.Seed(8);
    EXPECT_NE(DrawIn(other, "Recruit", 1), alone[0]);
}

}
