/*
 * Builds the noises of bodies, voices, crowds and metal from two raw materials: sine waves
 * computed sample by sample, and noise drawn from Chance. Filters shape these, envelopes fade
 * them, and Add layers them at a start time and a gain. Larger sounds reuse smaller ones: Hit can
 * add Rustle, Crowd and Murmur stack many calls of Voice, and RingBell is made of Bell. The layers
 * of a sound share the caller's Chance, so adding, removing or moving one random step changes the
 * numbers that later steps get.
 */
#include "tools/sounds/Effects.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace tolvex {

using std::numbers::pi;

// Weight lowers the pitch by its square root and stretches the thump: a weight of 4 halves the
// pitch and gives 1.32 seconds, where a weight of 1 gives 0.57. It is used as a divisor, so it
// must be above zero.
Sound Hit(const Blow& blow, Chance& chance) {
    const double pitch = chance(0.92, 1.08) / std::sqrt(blow.weight);
    double phase = 0;
    Sound hit(0.32 + 0.25 * blow.weight, [&](double t) {
        // The frequency glides down towards 52 * pitch hertz, so the phase is summed step by step;
        // multiplying a changing frequency by t would bend the pitch. This needs one call for each
        // sample, in order.
        phase += 2 * pi * pitch * (52 + 130 * Decay(t, 0.018)) / Rate;
        return std::sin(phase) * Decay(t, 0.055 * blow.weight) * std::min(t / 0.0015, 1.0);
    });
    // The sounds of the glove, the skin, and the air between them.
    Sound body = Noise(0.16, chance).BandPass(380 * pitch, 0.9);
    hit.Add(body.Times([](double t) { return Decay(t, 0.028); }), 0, 2.4);
    Sound snap = Noise(0.07, chance).HighPass(900).BandPass(2100 * pitch, 0.6);
    hit.Add(snap.Times([](double t) { return Decay(t, 0.009); }), 0.001, 1.9 * blow.snap);
    // Without cloth nothing is drawn from chance here, so going from zero to a small value also
    // changes the noise of the crack below.
    if (blow.cloth > 0) hit.Add(Rustle(0.3, chance), 0.01, 0.35 * blow.cloth);
    // The boom keeps its own phase and ignores pitch: it sinks towards 34 hertz whatever the
    // weight is.
    if (blow.critical > 0) {
        double low = 0;
        hit.Add(Sound(0.7,
                      [&](double t) {
                          low += 2 * pi * (34 + 40 * Decay(t, 0.05)) / Rate;
                          return std::sin(low) * Decay(t, 0.16) * std::min(t / 0.004, 1.0);
                      }),
                0.012, 1.1 * blow.critical);
        Sound crack = Noise(0.12, chance).BandPass(1400, 1.4);
        hit.Add(crack.Times([](double t) { return Decay(t, 0.02); }), 0.004, 1.5 * blow.critical);
    }
    return hit.Drive(1.7).Room(0.5, 0.14 + 0.12 * blow.critical, 2500).Finish();
}

// The filter rises and falls once: at speed 1 it starts at 260 hertz, reaches about 1160 in the
// middle and returns.
Sound Whoosh(double length, double speed, Chance& chance) {
    const double top = chance(0.9, 1.1) * 900 * speed;
    Sound air = Noise(length, chance);
    air.BandPass([=](double t) { return 260 + top * std::pow(std::sin(pi * std::min(t / length, 1.0)), 2.0); }, 1.1);
    // The limit of 1 keeps the sine from turning negative past the end, where a power of 2.5 would
    // give NaN.
    return air.Times([=](double t) { return std::pow(std::sin(pi * std::min(t / length, 1.0)), 2.5); }).Finish(0.5);
}

Sound Rustle(double length, Chance& chance) {
    Sound cloth = Noise(length, chance).BandPass(1900, 0.5).HighPass(500);
    double flutter = 0;
    double wanted = 0;
    int left = 0;
    return cloth.Times([&](double t) {
        // A new target is drawn after 150 to 900 samples, and flutter covers 1% of the remaining
        // distance per sample, so the volume wanders without jumps. As left starts at 0, the first
        // sample already draws a target.
        if (--left < 0) {
            wanted = chance(0.1, 1);
            left = int(chance(150, 900));
        }
        flutter += (wanted - flutter) * 0.01;
        return flutter * Swell(t, length, 0.03, length * 0.6);
    });
}

namespace {

// A position of the mouth: the centres, in hertz, of the three filters that Voice applies.
struct Vowel {
    char name;
    std::array<double, 3> peaks;
};
constexpr Vowel vowels[] = {{'a', {730, 1190, 2500}},
                            {'o', {480, 850, 2450}},
                            {'u', {330, 780, 2300}},
                            {'e', {560, 1750, 2550}},
                            {'m', {260, 950, 2200}}};

// The name must be one of the letters in the table, because the result of the search is
// dereferenced directly.
const Vowel& Find(char name) {
    return *std::ranges::find(vowels, name, &Vowel::name);
}

}

// One buzzing source goes through three filters side by side, and their sum is the voice. The
// pitch comes from the source and the vowel from the filters, so each can glide on its own.
Sound Voice(const Cry& cry, Chance& chance) {
    // The vocal cords: pulses that close quickly, with small irregularities.
    double phase = 0;
    double shake = 0;
    const Sound source(cry.length, [&](double t) {
        const double part = t / cry.length;
        shake += (chance(-1, 1) - shake) * 0.004;
        // The pitch moves by equal ratios: from 130 to 95 hertz it passes 111 half way, not 112.5.
        // Both pitches must therefore be above zero.
        const double hertz = cry.from * std::pow(cry.to / cry.from, part) * (1 + 0.5 * cry.rough * shake);
        phase = std::fmod(phase + hertz / Rate, 1.0);
        const double open = 0.62;
        // The phase counts cycles from 0 to 1. The first 62% hold the pulse; after that only
        // breath is left. The closing part is the reversed slope of the pulse: negative while it
        // rises, positive while it falls.
        const double pulse = phase < open ? std::sin(pi * phase / open) * std::sin(pi * phase / open) : 0;
        const double closing = phase < open ? -std::sin(2 * pi * phase / open) : 0;
        return pulse * 0.3 + closing * 0.9 + chance(-1, 1) * cry.breath * (0.25 + pulse);
    });
    const double size = (cry.woman ? 1.17 : 1.0) * chance(0.96, 1.04);
    Sound voice;
    constexpr std::array loudness{1.0, 0.55, 0.22};
    for (std::size_t i = 0; i < 3; ++i) {
        const double from = Find(cry.vowel).peaks[i] * size;
        const double to = Find(cry.towards).peaks[i] * size;
        // BandPass changes the sound it is called on, so each peak starts from a fresh copy of the
        // source.
        Sound formant = source;
        voice.Add(formant.BandPass([=](double t) { return from + (to - from) * t / cry.length; }, 5 + double(i) * 2), 0,
                  loudness[i]);
    }
    // The onset takes 20 milliseconds, but less for cries under 0.1 seconds, so that it never
    // fills more than a fifth of them.
    const double up = std::min(0.02, cry.length * 0.2);
    return voice.Times([=](double t) { return Swell(t, cry.length, up, cry.length * 0.65); }).Drive(1.3);
}

Sound Gasp(const Breath& breath, Chance& chance) {
    const auto [length, inwards, woman] = breath;
    const double size = woman ? 1.2 : 1;
    Sound gasp;
    for (const auto& [hertz, gain] : {std::pair(700.0, 1.0), {1500.0, 0.8}, {3100.0, 0.5}}) {
        Sound band = Noise(length, chance);
        // Air drawn in sweeps the bands upwards, from 0.85 to 1.15 of their centre; air let out
        // sweeps them down, from 1.1 to 0.8. The envelope below is reversed in the same way: slow
        // to rise, or slow to fade.
        const double from = hertz * size * (inwards ? 0.85 : 1.1);
        const double to = hertz * size * (inwards ? 1.15 : 0.8);
        gasp.Add(band.BandPass([=](double t) { return from + (to - from) * t / length; }, 2.2), 0, gain);
    }
    return gasp.Times(
        [=](double t) { return Swell(t, length, length * (inwards ? 0.6 : 0.15), length * (inwards ? 0.25 : 0.8)); });
}

Sound Crowd(double length, bool happy, Chance& chance) {
    Sound crowd;
    for (int i = 0; i < 70; ++i) {
        const bool woman = chance() < 0.35;
        const double pitch = (woman ? 235 : 135) * chance(0.8, 1.35);
        // The product of two random numbers bunches the cheers near the start and leaves a few
        // late ones. As begins can reach 0.35 seconds, the length must be greater than that.
        const double begins = happy ? chance(0, 0.35) * chance() : chance(0, 0.12);
        Cry cry{.length = (length - begins) * chance(0.55, 0.98),
                .from = pitch * (happy ? 1.05 : 1.25),
                .to = pitch * (happy ? 1.2 : 0.72),
                .vowel = happy ? 'e' : 'o',
                .towards = happy ? 'a' : 'u',
                .breath = 0.5,
                .rough = 0.5,
                .woman = woman};
        crowd.Add(Voice(cry, chance), begins, chance(0.3, 1));
    }
    if (happy)
        for (int i = 0; i < int(length * 110); ++i) {
            Sound clap = Noise(0.03, chance).BandPass(chance(900, 2200), 1.2);
            crowd.Add(clap.Times([](double t) { return Decay(t, 0.006); }), chance(0.15, length - 0.2), chance(3, 9));
        }
    return crowd.Times([=](double t) { return Swell(t, length, happy ? 0.25 : 0.12, length * 0.55); })
        .LowPass(5200)
        .Room(1.4, 0.4, 3000)
        .Finish()
        .Drive(3) // so that single claps don't stand out
        .Finish(0.8);
}

// A loop whose end fades into its beginning.
Sound Murmur(double length, Chance& chance) {
    // The extra seconds are recorded past the end of the loop and are later mixed into its
    // beginning.
    constexpr double overlap = 2;
    Sound murmur = Noise(length + overlap, chance).BandPass(420, 0.6);
    murmur.Times([&](double t) { return 0.5 * (1 + 0.15 * std::sin(t * 0.9) + 0.1 * std::sin(t * 2.3)); });
    for (int i = 0; i < int(length * 9); ++i) {
        const bool woman = chance() < 0.4;
        const double pitch = (woman ? 210 : 120) * chance(0.85, 1.2);
        const char all[] = {'a', 'o', 'u', 'e', 'm'};
        Cry cry{.length = chance(0.12, 0.4),
                .from = pitch * chance(0.95, 1.15),
                .to = pitch,
                .vowel = all[int(chance(0, 5))],
                .towards = all[int(chance(0, 5))],
                .breath = 0.3,
                .rough = 0.2,
                .woman = woman};
        murmur.Add(Voice(cry, chance), chance(0, length + overlap - 0.5), chance(0.05, 0.3));
    }
    murmur.LowPass(2600).Room(1.2, 0.5, 2200).Drive(2); // so that no single voice stands out
    Sound loop(length);
    for (std::size_t i = 0; i < loop.samples.size(); ++i) {
        const double t = double(i) / Rate;
        const double mix = std::min(t / overlap, 1.0);
        const std::size_t late = i + loop.samples.size();
        // The first sample is purely the one that follows the loop's last sample in the recording,
        // so the jump back is seamless. The square roots keep the power even while both parts
        // overlap: after one second each has a factor of 0.71.
        loop.samples[i] = static_cast<float>(
            murmur.samples[i] * std::sqrt(mix) +
            (mix < 1 && late < murmur.samples.size() ? murmur.samples[late] * std::sqrt(1 - mix) : 0));
    }
    double loudest = 0;
    for (const float sample : loop.samples)
        loudest = std::max(loudest, double(std::abs(sample)));
    for (float& sample : loop.samples)
        sample *= static_cast<float>(0.7 / loudest);
    return loop;
}

// Struck metal or glass: inharmonic partials, of which the high ones fade quickly.
Sound Bell(double hertz, double seconds, double brightness) {
    constexpr std::pair<double, double> partials[] = {{1, 1},      {2.0, 0.6},   {2.98, 0.42},
                                                      {4.1, 0.25}, {5.43, 0.17}, {6.79, 0.1}};
    return {seconds, [=](double t) {
                double sum = 0;
                // Brightness scales the partials above the first. A ratio of 4.1 fades about twice
                // as fast as the base note, since the decay time is divided by the square root of
                // the ratio.
                for (const auto& [ratio, gain] : partials)
                    sum += gain * (ratio > 1 ? brightness : 1) * std::sin(2 * pi * hertz * ratio * t) *
                           Decay(t, seconds / 4 / std::sqrt(ratio));
                return sum * std::min(t / 0.001, 1.0);
            }};
}

Sound RingBell(int strokes) {
    Sound bell;
    for (int i = 0; i < strokes; ++i) {
        Sound stroke = Bell(830, 1.6, 1.3);
        stroke.Add(Bell(1247, 1.1, 1.2), 0, 0.5);
        bell.Add(stroke, 0.27 * i, i + 1 == strokes ? 1 : 0.8);
    }
    return bell.Drive(1.4).Room(1.3, 0.2, 5000).Finish(0.8);
}

Sound Clapper(int strokes, Chance& chance) {
    Sound wood;
    for (int i = 0; i < strokes; ++i) {
        Sound clack = Noise(0.05, chance).BandPass(1150, 4);
        clack.Times([](double t) { return Decay(t, 0.01); });
        clack.Add(Sound(0.06, [](double t) { return std::sin(2 * pi * 980 * t) * Decay(t, 0.011); }), 0, 0.4);
        wood.Add(clack, 0.13 * i, chance(0.8, 1));
    }
    return wood.Room(0.7, 0.2).Finish(0.8);
}

Sound Clink(Chance& chance) {
    Sound iron;
    for (const double partial : {1.0, 1.53, 2.27, 3.1, 4.4}) {
        // Each partial gets its own small detuning and ringing time, so no two clinks are quite
        // alike.
        const double hertz = 620 * partial * chance(0.97, 1.03);
        const double ring = chance(0.04, 0.16) / std::sqrt(partial);
        iron.Add(Sound(0.7, [=](double t) { return std::sin(2 * pi * hertz * t) * Decay(t, ring); }), 0, 1 / partial);
    }
    Sound thud = Noise(0.06, chance).BandPass(240, 1);
    return iron.Add(thud.Times([](double t) { return Decay(t, 0.015); }), 0, 5);
}

}
