#pragma once

#include <cstdint>

namespace tolvex {

// Random numbers whose sequence depends on the seed alone, not on the machine or its libraries: a fight that is shown
// again shows the same judges.
class RandomGenerator {
public:
    // Seeded unpredictably.
    RandomGenerator();
    explicit RandomGenerator(std::int32_t seed);

    std::uint32_t Next();
    // Below 1.
    double NextDouble();
    // From 0 to one less than the bound, which is at least 1.
    std::int32_t Below(std::int32_t bound);
    // The upper end is left out; equal ends give `min`.
    std::int32_t Between(std::int32_t min, std::int32_t max);

private:
    std::uint64_t state;
};

// The generator of the calling thread.
namespace CustomRandom {

RandomGenerator& Random();
std::int32_t RandomRange(std::int32_t min, std::int32_t max);

}

}
