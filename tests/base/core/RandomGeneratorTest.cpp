/*
 * Pins the exact numbers of a seeded generator and checks the bounds and spread of its ranges.
 */
#include "base/core/RandomGenerator.h"
#include "base/core/Errors.h"

#include <array>
#include <gmock/gmock.h>
#include <limits>

namespace tolvex {
namespace {

// Saved replays depend on these numbers: a change here would change old fights.
TEST(RandomGeneratorTest, NeverChangesItsSequence) {
    RandomGenerator generator(12345);
    std::vector<std::int32_t> draws;
    for (int i = 0; i < 10; ++i)
        draws.push_back(generator.Below(100));
    EXPECT_THAT(draws, testing::ElementsAre(32, 73, 78, 56, 14, 87, 56, 58, 25, 70));
    // Continues the sequence after ten draws, so it also fixes how much of it each draw uses up.
    EXPECT_EQ(generator.Next(), 1421996083U);
    EXPECT_DOUBLE_EQ(generator.NextDouble(), 0.84149376300676482);
}

TEST(RandomGeneratorTest, CoversItsWholeRangeEvenly) {
    RandomGenerator generator(1);
    std::array<int, 6> seen{};
    // The upper bound is excluded: the values -3 to 2 become indexes 0 to 5, with about 1000 hits
    // each.
    for (int i = 0; i < 6000; ++i)
        ++seen[static_cast<std::size_t>(generator.Between(-3, 3) + 3)];
    EXPECT_THAT(seen, testing::Each(testing::AllOf(testing::Ge(850), testing::Le(1150))));

    using Limits = std::numeric_limits<std::int32_t>;
    bool negative = false;
    // The width of this range exceeds a signed 32-bit integer, so computing it in one would
    // overflow.
    for (int i = 0; i < 100; ++i)
        negative |= generator.Between(Limits::min(), Limits::max()) < 0;
    EXPECT_TRUE(negative);
    EXPECT_EQ(generator.Between(4, 4), 4);
    EXPECT_THROW(generator.Between(5, 4), OutOfRangeError);
    EXPECT_THROW(generator.Below(0), OutOfRangeError);
}

}
}
