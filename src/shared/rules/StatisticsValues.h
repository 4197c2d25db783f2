#pragma once

#include "base/core/Numbers.h"

namespace tolvex {

// The number of attempts and successes.
struct StatisticsValues {
    std::int32_t Successes = 0;
    std::int32_t Attempts = 0;

    // A fraction with four decimals.
    float GetSuccessesPercentage() const {
        if (Successes == 0 || Attempts == 0) return 0;
        const float share = static_cast<float>(Successes) / static_cast<float>(Attempts);
        return static_cast<float>(Numbers::RoundHalfToEven(share, 4));
    }
};

}
