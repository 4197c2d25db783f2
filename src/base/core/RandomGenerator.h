#pragma once

#include <cstdint>

namespace tolvex {

// Random numbers that depend only on the seed, not on the machine or its libraries, so that a replayed fight is the
// same.
class RandomGenerator {
public:
    // With a random seed.
    RandomGenerator();
    explicit RandomGenerator(std::int32_t seed);

    std::uint32_t Next();
    // At least 0 and below 1.
    double NextDouble();
    // From 0 to `bound` - 1; `bound` must be at least 1.
    std::int32_t Below(std::int32_t bound);
    // Excludes `max`; returns `min` if both are equal.
    std::int32_t Between(std::int32_t min, std::int32_t max);

private:
    std::uint64_t state;
};

// Each thread has its own generator.
namespace CustomRandom {

RandomGenerator& Random();
std::int32_t RandomRange(std::int32_t min, std::int32_t max);

}

}
