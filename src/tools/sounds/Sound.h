#pragma once

#include <cstdint>
#include <functional>
#include <random>
#include <vector>

namespace tolvex {

constexpr int Rate = 32000;

// The samples of one channel; between -1 and 1 in the finished sound.
class Sound {
public:
    Sound() = default;
    explicit Sound(double seconds) : samples(static_cast<std::size_t>(seconds * Rate)) {}
    // Calls `wave` with the time of each sample.
    Sound(double seconds, const std::function<double(double time)>& wave);

    std::vector<float> samples;
    double Length() const { return double(samples.size()) / Rate; }

    // Mixes another sound into this one, and extends it if necessary.
    Sound& Add(const Sound& other, double at = 0, double gain = 1);
    Sound& Times(const std::function<double(double time)>& gain);

    // Filters with 12 decibels per octave; a small `width` causes resonance.
    Sound& LowPass(double hertz, double width = 0.7);
    Sound& HighPass(double hertz, double width = 0.7);
    Sound& BandPass(double hertz, double width);
    // The frequency changes during the sound.
    Sound& BandPass(const std::function<double(double time)>& hertz, double width);
    // Saturation: limits loud parts softly and makes the sound warmer.
    Sound& Drive(double amount);
    // Reverb: its duration and its share of the sound.
    Sound& Room(double seconds, double share, double darkness = 4000);
    // Sets the peak level, adds short fades against clicks, and removes silence at the end.
    Sound& Finish(double peak = 0.9);

private:
    enum class Pass : std::uint8_t { Low, High, Band };
    Sound& Filter(Pass pass, const std::function<double(double)>& hertz, double width, bool moves);
};

// A random generator with a fixed seed, so that each build creates the same sounds.
class Chance {
public:
    explicit Chance(unsigned seed) : engine(seed) {}
    double operator()(double from = 0, double to = 1) {
        return from + (to - from) * double(engine() >> 5) / double(1U << 27);
    }

private:
    std::mt19937 engine;
};

Sound Noise(double seconds, Chance& chance);
// 1 at the start, about a third after `seconds`.
double Decay(double time, double seconds);
// Fades in, and out again at the end.
double Swell(double time, double length, double up, double down);

}
