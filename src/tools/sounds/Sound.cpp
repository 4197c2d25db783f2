/*
 * Synthesizes mono sound as floats, Rate samples per second, and processes it in place. A Sound
 * starts from a function of time, from Noise or from silence. Its chainable methods each work on
 * the result of the one before, so the order of calls shapes the sound. Finish belongs at the end,
 * because it measures the peak and a later Add could exceed it.
 */
#include "tools/sounds/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace tolvex {

using std::numbers::pi;

Sound::Sound(double seconds, const std::function<double(double)>& wave) : Sound(seconds) {
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = static_cast<float>(wave(double(i) / Rate));
}

Sound& Sound::Add(const Sound& other, double at, double gain) {
    // A negative start counts as 0; 0.5 seconds gives sample 16000.
    const auto first = static_cast<std::size_t>(std::max(at, 0.0) * Rate);
    // New samples are zero, so the sum below continues from silence.
    if (samples.size() < first + other.samples.size()) samples.resize(first + other.samples.size());
    for (std::size_t i = 0; i < other.samples.size(); ++i)
        samples[first + i] += static_cast<float>(gain) * other.samples[i];
    return *this;
}

Sound& Sound::Times(const std::function<double(double)>& gain) {
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] *= static_cast<float>(gain(double(i) / Rate));
    return *this;
}

// A second-order recursive filter: each output combines the last two inputs and outputs. `width`
// is a divisor and must not be 0.
Sound& Sound::Filter(Pass pass, const std::function<double(double)>& hertz, double width, bool moves) {
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double b0 = 0, b1 = 0, b2 = 0, a1 = 0, a2 = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        // A moving frequency is read again every 16 samples, half a millisecond, which spares a
        // sine and cosine per sample.
        if (i == 0 || (moves && i % 16 == 0)) {
            // The clamp keeps the frequency between 20 and 14400 Hz, below half of Rate.
            const double turn = 2 * pi * std::clamp(hertz(double(i) / Rate), 20.0, Rate * 0.45) / Rate;
            const double alpha = std::sin(turn) / (2 * width);
            const double cosine = std::cos(turn);
            const double a0 = 1 + alpha;
            if (pass == Pass::Low) {
                b0 = b2 = (1 - cosine) / 2 / a0;
                b1 = (1 - cosine) / a0;
            } else if (pass == Pass::High) {
                b0 = b2 = (1 + cosine) / 2 / a0;
                b1 = -(1 + cosine) / a0;
            } else {
                b0 = alpha / a0;
                b1 = 0;
                b2 = -alpha / a0;
            }
            a1 = -2 * cosine / a0;
            a2 = (1 - alpha) / a0;
        }
        const double x = samples[i];
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1;
        x1 = x;
        y2 = y1;
        y1 = y;
        samples[i] = static_cast<float>(y);
    }
    return *this;
}

Sound& Sound::LowPass(double hertz, double width) {
    return Filter(Pass::Low, [=](double) { return hertz; }, width, false);
}
Sound& Sound::HighPass(double hertz, double width) {
    return Filter(Pass::High, [=](double) { return hertz; }, width, false);
}
Sound& Sound::BandPass(double hertz, double width) {
    return Filter(Pass::Band, [=](double) { return hertz; }, width, false);
}
Sound& Sound::BandPass(const std::function<double(double)>& hertz, double width) {
    return Filter(Pass::Band, hertz, width, true);
}

Sound& Sound::Drive(double amount) {
    // Dividing by tanh(amount) keeps full level at 1: with amount 2, 0.5 becomes about 0.79. An
    // amount of 0 would divide by zero.
    for (float& sample : samples)
        sample = static_cast<float>(std::tanh(sample * amount) / std::tanh(amount));
    return *this;
}

// Four comb filters with different lengths, followed by two all-pass filters.
Sound& Sound::Room(double seconds, double share, double darkness) {
    Sound wet;
    // The extra length leaves space for the reverb to fade after the dry sound ends.
    wet.samples.assign(samples.size() + static_cast<std::size_t>(seconds * Rate), 0);
    const double damping = std::exp(-2 * pi * darkness / Rate);
    for (const double length : {0.0297, 0.0371, 0.0411, 0.0437, 0.0533}) {
        std::vector<float> line(static_cast<std::size_t>(length * Rate));
        // Repeated passes reach a thousandth, or -60 dB, after `seconds`: for 1 second, the 0.0297
        // line keeps about 0.81 per pass.
        const double back = std::pow(0.001, length / seconds);
        double soft = 0;
        for (std::size_t i = 0; i < wet.samples.size(); ++i) {
            // The cell still holds the value from one line length ago, so it must be read before
            // it is overwritten.
            float& cell = line[i % line.size()];
            const float out = cell;
            soft = out * (1 - damping) + soft * damping;
            cell = static_cast<float>((i < samples.size() ? samples[i] : 0) + soft * back);
            wet.samples[i] += out * 0.2F;
        }
    }
    // These run in series on the wet sound and multiply its echoes without favouring any
    // frequency.
    for (const double length : {0.005, 0.0017}) {
        std::vector<float> line(static_cast<std::size_t>(length * Rate));
        for (std::size_t i = 0; i < wet.samples.size(); ++i) {
            float& cell = line[i % line.size()];
            const float out = cell - 0.7F * wet.samples[i];
            cell = wet.samples[i] + 0.7F * out;
            wet.samples[i] = out;
        }
    }
    return Add(wet, 0, share);
}

Sound& Sound::Finish(double peak) {
    // Not zero, so that a silent sound does not cause a division by zero below; all its samples
    // are then removed.
    double loudest = 1e-9;
    for (const float sample : samples)
        loudest = std::max(loudest, double(std::abs(sample)));
    while (!samples.empty() && std::abs(samples.back()) < loudest / 2000)
        samples.pop_back();
    const std::size_t slope = std::min<std::size_t>(samples.size() / 4, Rate / 250);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        // The fade-in is four times as steep as the fade-out: 32 samples against 128 in a longer
        // sound. The outermost samples become 0.
        const double edge = double(std::min(i * 4, samples.size() - 1 - i)) / double(std::max<std::size_t>(slope, 1));
        samples[i] *= static_cast<float>(peak / loudest * std::min(edge, 1.0));
    }
    return *this;
}

// Draws one number per sample, so the order of calls that share a `chance` decides what each
// receives.
Sound Noise(double seconds, Chance& chance) {
    return {seconds, [&](double) { return chance(-1, 1); }};
}

double Decay(double time, double seconds) {
    return std::exp(-time / seconds);
}

double Swell(double time, double length, double up, double down) {
    // Two smooth ramps are multiplied; `up` and `down` must be above 0. Halfway through the
    // fade-in, `rise` is 0.5 and its factor also 0.5.
    const double rise = std::clamp(time / up, 0.0, 1.0);
    const double fall = std::clamp((length - time) / down, 0.0, 1.0);
    return rise * rise * (3 - 2 * rise) * fall * fall * (3 - 2 * fall);
}

}
