/*
 * Turns a 64-bit state into 32-bit numbers, from which fractions and unbiased whole numbers in a
 * range are made. Every draw goes through Next(), so the order and number of calls decide all
 * later results.
 */
#include "base/core/RandomGenerator.h"

#include "base/core/Errors.h"

#include <bit>
#include <random>

namespace tolvex {

namespace {

constexpr std::uint64_t Multiplier = 6'364'136'223'846'793'005;
constexpr std::uint64_t Increment = 1'442'695'040'888'963'407;

}

RandomGenerator::RandomGenerator() : RandomGenerator(static_cast<std::int32_t>(std::random_device()())) {}

// The seed is widened without its sign, so -1 adds 4294967295. The first number is thrown away to
// mix the seed into the state.
RandomGenerator::RandomGenerator(std::int32_t seed) : state(static_cast<std::uint32_t>(seed) + Increment) {
    Next();
}

// PCG32: a linear congruential step whose old state is shifted and rotated.
std::uint32_t RandomGenerator::Next() {
    const std::uint64_t old = state;
    state = old * Multiplier + Increment;
    const auto mixed = static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27);
    // The top 5 bits of the old state give the rotation, 0 to 31.
    return std::rotr(mixed, static_cast<int>(old >> 59));
}

double RandomGenerator::NextDouble() {
    constexpr double step = 1.0 / (std::uint64_t{1} << 53);
    const std::uint64_t high = Next();
    // The first draw fills bits 21 to 52 and the second bits 0 to 20, so the largest result is 1 -
    // 2^-53.
    return static_cast<double>((high << 21) ^ (Next() >> 11)) * step;
}

std::int32_t RandomGenerator::Below(std::int32_t bound) {
    if (bound < 1) throw OutOfRangeError("bound", "The bound must be at least 1.");
    return Between(0, bound);
}

std::int32_t RandomGenerator::Between(std::int32_t min, std::int32_t max) {
    if (min > max) throw OutOfRangeError("min", "The minimum is greater than the maximum.");
    // Unsigned, because the distance between a very low `min` and a very high `max` would overflow
    // a signed number.
    const std::uint32_t count = static_cast<std::uint32_t>(max) - static_cast<std::uint32_t>(min);
    if (count == 0) return min;
    // Uses the upper half of the product, and skips the few values that would make some results more likely.
    const std::uint32_t unfair = (0 - count) % count;
    // For a count of 6, `unfair` is 4, the remainder of 2^32 / 6: a product whose lower half is 0
    // to 3 is drawn again.
    std::uint64_t product = 0;
    do
        product = std::uint64_t{Next()} * count;
    while (static_cast<std::uint32_t>(product) < unfair);
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(min) + static_cast<std::uint32_t>(product >> 32));
}

RandomGenerator& CustomRandom::Random() {
    thread_local RandomGenerator generator;
    return generator;
}

std::int32_t CustomRandom::RandomRange(std::int32_t min, std::int32_t max) {
    return Random().Between(min, max);
}

}
