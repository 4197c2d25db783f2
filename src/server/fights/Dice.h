#pragma once

#include "base/core/RandomGenerator.h"

#include <span>

namespace tolvex::server {

// Chance in a fight. The same seed gives the same fight on every machine.
class Dice {
public:
    explicit Dice(std::int32_t seed) : random(seed) {}

    // From 0 up to 1.
    double Throw() { return random.NextDouble(); }
    double Between(double low, double high) { return low + (high - low) * Throw(); }
    // Around 0, mostly near it, never beyond `most`.
    double Around(double most) { return most * (Throw() + Throw() - 1); }
    bool Happens(double chance) { return Throw() < chance; }
    // With these odds to one.
    bool Wins(double odds) { return Throw() * (1 + odds) < odds; }

    // An index, as likely as its weight; as many as there are weights when all are 0.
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
