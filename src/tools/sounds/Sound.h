#pragma once

#include <cstdint>
#include <functional>
#include <random>
#include <vector>

namespace tolvex {

constexpr int Rate = 32000;

// Samples of one channel, between -1 and 1 when they are done.
class Sound {
public:
    Sound() = default;
    explicit Sound(double seconds) : samples(static_cast<std::size_t>(seconds * Rate)) {}
    // `wave` is asked for each sample, by its time.
    Sound(double seconds, const std::function<double(double time)>& wave);

    std::vector<float> samples;
    double Length() const { return double(samples.size()) / Rate; }

    // Lays another over it, and grows when that lasts longer.
    Sound& Add(const Sound& other, double at = 0, double gain = 1);
    Sound& Times(const std::function<double(double time)>& gain);

    // Filters of twelve decibels an octave; a small `width` rings.
    Sound& LowPass(double hertz, double width = 0.7);
    Sound& HighPass(double hertz, double width = 0.7);
    Sound& BandPass(double hertz, double width);
    // The frequency moves over the sound.
    Sound& BandPass(const std::function<double(double time)>& hertz, double width);
    // Rounds off what is too loud, and makes it warmer before.
    Sound& Drive(double amount);
    // A room: how long it rings, and how much of it is heard.
    Sound& Room(double seconds, double share, double darkness = 4000);
    // Its loudest sample, short slopes at both ends against clicks, and no silence after it.
    Sound& Finish(double peak = 0.9);

private:
    enum class Pass : std::uint8_t { Low, High, Band };
    Sound& Filter(Pass pass, const std::function<double(double)>& hertz, double width, bool moves);
};

// The same numbers at each build, so that sounds do not change by themselves.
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
// 1 at first, a third after `seconds`.
double Decay(double time, double seconds);
// Up, and down again towards the end.
double Swell(double time, double length, double up, double down);

}
