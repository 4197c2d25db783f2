#pragma once

#include "base/core/RandomGenerator.h"

#include <span>

namespace tolvex::server {

// Random numbers for a fight. The same seed gives the same fight on every machine.
class Dice {
public:
    explicit Dice(std::int32_t seed) : random(seed) {}

    // At least 0 and below 1.
    double Throw() { return random.NextDouble(); }
    double Between(double low, double high) { return low + (high - low) * Throw(); }
    // Between -most and `most`, usually near 0.
    double Around(double most) { return most * (Throw() + Throw() - 1); }
    bool Happens(double chance) { return Throw() < chance; }
    // With odds of `odds` to one.
    bool Wins(double odds) { return Throw() * (1 + odds) < odds; }

    // A random index, weighted; `weights.size()` if all weights are 0.
    std::size_t Pick(std::span<const double> weights) {
        double sum = 0;
        for (const double weight : weights)
            sum += weight;
        double left = Throw() * sum;
        std::size_t last = weights.size();
        for (std::size_t i = 0; i < weights.size(); ++i)
            if (weights[i] > 0) {
                last = i;
                if ((left -= weights[i]) < 0) break;
            }
        return last;
    }

private:
    RandomGenerator random;
};

}
