#include "shared/rules/RandomBody.h"

#include "base/core/Numbers.h"

namespace tolvex {

double RandomBody::NearMean(RandomGenerator& random, double min, double max, double mean) {
    // The product of two uniform random numbers is more often small than large.
    const double distance = random.NextDouble() * random.NextDouble();
    const double side = random.Below(2) == 0 ? max : min;
    return Numbers::RoundHalfToEven(mean + distance * (side - mean), 0);
}

std::uint8_t RandomBody::Age(RandomGenerator& random) {
    return static_cast<std::uint8_t>(NearMean(random, 25, 35, 28));
}

std::uint8_t RandomBody::Height(RandomGenerator& random) {
    return static_cast<std::uint8_t>(NearMean(random, 160, 200, 175));
}

}
