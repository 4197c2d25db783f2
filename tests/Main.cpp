#include "base/core/RandomGenerator.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <iostream>
#include <malloc.h>
#include <string>

namespace {

// Random numbers depend only on the name of the test, so that a test that fails by chance fails again.
// `--gtest_random_seed=N` and each round of `--gtest_repeat` choose others, also for the servers of the tests.
class RepeatableChance : public testing::EmptyTestEventListener {
    void OnTestIterationStart(const testing::UnitTest&, int round) override {
        if (round > 0) GTEST_FLAG_SET(random_seed, GTEST_FLAG_GET(random_seed) + 1);
    }
    void OnTestStart(const testing::TestInfo& test) override {
        auto hash = static_cast<std::uint32_t>(GTEST_FLAG_GET(random_seed));
        for (const char letter : std::string(test.test_suite_name()) + '.' + test.name())
            hash = hash * 31 + static_cast<unsigned char>(letter);
        tolvex::CustomRandom::Random() = tolvex::RandomGenerator(static_cast<std::int32_t>(hash));
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (test.result()->Failed() && GTEST_FLAG_GET(random_seed) != 0)
            std::cout << "Repeat it with --gtest_random_seed=" << GTEST_FLAG_GET(random_seed) << '\n';
    }
};

}

int main(int count, char** arguments) {
    // The sanitizer replaces the C library's allocator, which is therefore not initialized yet. Two threads that free
    // memory would do it at once, and crash.
    malloc_trim(0);
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new RepeatableChance);
    return RUN_ALL_TESTS();
}
