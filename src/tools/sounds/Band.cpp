/*
 * Synthesizes instruments and drums and mixes them into a stereo song. The functions in Band each
 * compute one note or hit as a Sound. Song::Play and Song::Beat read notes and steps from text,
 * call an instrument or drum for each, and pass the result to Song::Add, which places it in the
 * left and right channel. Song::Finish adds reverberation, closes the loop, evens out the loudness
 * and interleaves the channels; it changes them in place, so it comes last. Timing, gain and drums
 * draw from the song's `chance`, so the order of the calls affects the result.
 */
#include "tools/sounds/Band.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace tolvex {

using std::numbers::pi;

namespace {

// The phase counts periods, not radians. The result rises from -1 to just below 1 in each:
// Saw(2.25) is -0.5.
double Saw(double phase) {
    return 2 * (phase - std::floor(phase)) - 1;
}

// "F#4"
double Pitch(std::string_view name) {
    // Semitones above C, because octaves start at C and not at A.
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // for the notes A to G
    if (name.size() < 2 || name[0] < 'A' || name[0] > 'G')
        throw std::invalid_argument("not a note: " + std::string(name));
    const int sharp = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
    // The octave is a single digit at the end of the name.
    const int octave = name.back() - '0';
    // A4 gives an exponent of 0 and thus 440 Hz. F#4 is 5 + 1 - 9 = -3 semitones away, which gives
    // about 370 Hz.
    return 440 * std::pow(2, (steps[name[0] - 'A'] + sharp - 9) / 12.0 + octave - 4);
}

// Several slightly detuned sawtooth waves, like a section of players.
Sound Section(double hertz, double seconds, int players, double spread, double up, double down) {
    return {seconds + down, [=](double t) {
                double sum = 0;
                for (int i = 0; i < players; ++i) {
                    // Five players with a spread of 0.012 are off by -0.006, -0.003, 0, 0.003 and
                    // 0.006. A single player stays in tune, and the division by zero is avoided.
                    const double off = players > 1 ? (double(i) / (players - 1) - 0.5) * spread : 0;
                    // Each player has a slightly different speed, and the vibrato grows over the
                    // first half second.
                    const double vibrato = 0.0025 * std::sin(2 * pi * (4.7 + 0.3 * i) * t + i) * std::min(t * 2, 1.0);
                    // The last term lets the players start at different phases, so that their
                    // waves don't coincide.
                    sum += Saw(hertz * (1 + off) * t + vibrato * hertz / 30 + 0.37 * i);
                }
                return sum / players * Swell(t, seconds + down, up, down);
            }};
}

}

namespace Band {

Sound Kick(Chance& chance) {
    // The frequency changes over time, so the phase is summed sample by sample. This needs the
    // function to run once per sample, in order, while this variable still exists.
    double phase = 0;
    Sound kick(0.4, [&](double t) {
        phase += 2 * pi * (46 + 110 * Decay(t, 0.022)) / Rate;
        return std::sin(phase) * Decay(t, 0.12);
    });
    Sound click = Noise(0.01, chance).BandPass(2600, 0.7);
    // The click is added before Drive, so that both are distorted as one sound.
    return kick.Add(click.Times([](double t) { return Decay(t, 0.002); }), 0, 0.7).Drive(1.5);
}

Sound Snare(Chance& chance) {
    Sound snare(0.3, [](double t) { return std::sin(2 * pi * (188 + 60 * Decay(t, 0.012)) * t) * Decay(t, 0.055); });
    Sound wires = Noise(0.3, chance).HighPass(1400).LowPass(8500);
    return snare.Add(wires.Times([](double t) { return Decay(t, 0.075); }), 0, 0.75).Drive(1.4).Room(0.5, 0.12, 5000);
}

Sound Rim(Chance& chance) {
    Sound rim = Noise(0.05, chance).BandPass(1750, 6);
    return rim.Times([](double t) { return Decay(t, 0.01); })
        .Add(Sound(0.05, [](double t) { return std::sin(2 * pi * 820 * t) * Decay(t, 0.008); }), 0, 0.3);
}

Sound Clap(Chance& chance) {
    Sound clap(0.3);
    // Several hands: three very short bursts and a last one that rings longer. Each draws its own
    // noise.
    for (const double at : {0.0, 0.011, 0.021, 0.03}) {
        Sound hand = Noise(0.2, chance).BandPass(1300, 1);
        clap.Add(hand.Times([&](double t) { return Decay(t, at < 0.03 ? 0.005 : 0.06); }), at, 2);
    }
    return clap.Room(0.6, 0.2, 4500);
}

Sound Hat(bool open, Chance& chance) {
    Sound hat = Noise(open ? 0.35 : 0.07, chance).HighPass(7000);
    return hat.Times([=](double t) { return Decay(t, open ? 0.11 : 0.016); });
}

Sound Crash(Chance& chance) {
    Sound crash = Noise(2.2, chance).HighPass(3200);
    // The volume rises over 3 milliseconds, so that the start doesn't click.
    return crash.Times([](double t) { return Decay(t, 0.6) * std::min(t / 0.003, 1.0); });
}

Sound Tom(double hertz, Chance& chance) {
    double phase = 0;
    Sound tom(0.6, [&](double t) {
        phase += 2 * pi * hertz * (1 + 0.6 * Decay(t, 0.03)) / Rate;
        return std::sin(phase) * Decay(t, 0.17);
    });
    // The noise follows the drum's pitch: a tom of 100 Hz gets a band around 600 Hz.
    Sound skin = Noise(0.05, chance).BandPass(hertz * 6, 1);
    return tom.Add(skin.Times([](double t) { return Decay(t, 0.012); }), 0, 0.9).Room(0.8, 0.2, 3000);
}

Sound Bass(double hertz, double seconds) {
    Sound bass(seconds + 0.04, [=](double t) {
        return (0.6 * Saw(hertz * t) + 0.8 * std::sin(2 * pi * hertz * t)) * Swell(t, seconds + 0.04, 0.004, 0.05) *
               (0.55 + 0.45 * Decay(t, 0.3));
    });
    // The cutoff follows the note, 275 Hz for 55 Hz, but stays at 900 Hz for notes above 180 Hz.
    return bass.LowPass(std::min(hertz * 5, 900.0), 0.9).Drive(1.3);
}

Sound SubBass(double hertz, double seconds) {
    double phase = 0;
    Sound bass(seconds + 0.08, [&](double t) {
        // Summed for the same reason as in Kick, since the pitch slides here too.
        phase += 2 * pi * hertz * (1 + 0.7 * Decay(t, 0.02)) / Rate;
        return std::sin(phase) * Decay(t, 0.9) * Swell(t, seconds + 0.08, 0.003, 0.09);
    });
    return bass.Drive(2);
}

// An electric piano: bright at first, then quickly softer.
Sound Keys(double hertz, double seconds) {
    // High notes fade sooner: 440 Hz gives 0.5, while 110 Hz would give 2 and is limited to 1.6.
    const double ring = std::clamp(220 / hertz, 0.5, 1.6);
    return {seconds + 0.5, [=](double t) {
                // The strength with which the tone modulates its own phase. As it shrinks, the
                // overtones fade, but a rest of 0.25 remains.
                const double tine = 0.9 * Decay(t, 0.35 * ring) + 0.25;
                const double tone = std::sin(2 * pi * hertz * t + tine * std::sin(2 * pi * hertz * t));
                const double bell = 0.12 * std::sin(2 * pi * hertz * 7 * t) * Decay(t, 0.05);
                // The note is damped from its end on; the extra half second leaves room for that.
                const double off = t > seconds ? Decay(t - seconds, 0.12) : 1;
                return (tone + bell) * Decay(t, ring) * off * std::min(t / 0.003, 1.0) *
                       (1 + 0.08 * std::sin(2 * pi * 4.6 * t));
            }};
}

Sound Pad(double hertz, double seconds) {
    // The rise takes at most 0.3 of the note, so that short notes reach their full volume too.
    return Section(hertz, seconds, 5, 0.012, std::min(0.5, seconds * 0.3), 0.7)
        .LowPass(std::clamp(hertz * 3, 500.0, 1500.0), 0.6);
}

Sound Strings(double hertz, double seconds) {
    return Section(hertz, seconds, 5, 0.008, std::min(0.12, seconds * 0.4), 0.25)
        .LowPass(std::clamp(hertz * 6, 1800.0, 3800.0), 0.7)
        .HighPass(hertz * 0.7);
}

Sound Brass(double hertz, double seconds) {
    Sound brass = Section(hertz, seconds, 3, 0.005, 0.03, 0.12);
    // Copied before filtering, because LowPass changes a sound in place. The brighter copy fades
    // and leaves mostly the dull one.
    Sound bright = brass;
    brass.LowPass(hertz * 2.6, 0.8);
    bright.LowPass(hertz * 7, 0.8).Times([](double t) { return 0.55 * Decay(t, 0.25) + 0.2; });
    return brass.Add(bright).Drive(1.2);
}

// A plucked string: noise circulates in a delay line of one period, and loses its high frequencies.
Sound Pluck(double hertz, double seconds) {
    // One period in samples, rounded down. `hertz` must not exceed Rate, as an empty line would
    // make the remainder below divide by zero.
    const auto length = static_cast<std::size_t>(Rate / hertz);
    std::vector<double> line(length);
    // The seed depends on the pitch alone, so a note sounds the same each time and takes nothing
    // from the song's own `chance`.
    Chance chance(static_cast<unsigned>(hertz * 100));
    for (double& cell : line)
        cell = chance(-1, 1);
    double last = 0;
    std::size_t at = 0;
    Sound pluck(seconds + 0.6, [&](double t) {
        const double out = line[at];
        // Averaging neighbouring samples weakens high frequencies more than low ones on every
        // round, and the factor lets the whole string die away.
        line[at] = (0.5 * out + 0.5 * last) * 0.996;
        last = out;
        at = (at + 1) % length;
        return out * (t > seconds ? Decay(t - seconds, 0.12) : 1);
    });
    return pluck.LowPass(5200);
}

Sound Lead(double hertz, double seconds) {
    Sound lead(seconds + 0.12, [=](double t) {
        // Starts after 0.15 seconds and is complete at 0.4, so short notes stay straight.
        const double vibrato = 0.004 * std::sin(2 * pi * 5.2 * t) * std::clamp((t - 0.15) * 4, 0.0, 1.0);
        const double phase = hertz * t * (1 + vibrato * 0.02) + vibrato * 2;
        // The difference of two shifted sawtooth waves is a pulse: 1.16 for 42% of the period and
        // -0.84 for the rest.
        const double square = Saw(phase) - Saw(phase + 0.42);
        return 0.5 * square * Swell(t, seconds + 0.12, 0.012, 0.12);
    });
    return lead.LowPass(std::min(hertz * 5, 3600.0), 0.9);
}

}

double Song::TimeOf(double beat) const {
    const double sixteenth = beat * 4;
    // The small addition keeps a rounding error from turning 2.9999999 into 2.
    const double whole = std::floor(sixteenth + 1e-6);
    // Only notes exactly on an odd sixteenth are delayed; triplets between the steps keep their
    // time. At tempo 120 and a swing of 0.2, beat 0.25 moves from 0.125 to 0.15 seconds.
    const bool second = static_cast<long>(whole) % 2 != 0 && sixteenth - whole < 1e-3;
    return (beat + (second ? swing / 4 : 0)) * 60 / tempo;
}

void Song::Add(const Sound& sound, double beat, double gain, double side) {
    // Up to 4 milliseconds late, like a human player. Drawn once for both channels, so that the
    // sound keeps its place between them.
    const double time = TimeOf(beat) + chance(0, 0.004);
    // Sine and cosine keep the power equal at every position: side -1 is fully left, and 0 gives
    // both channels about 0.85 of the gain.
    left.Add(sound, time, gain * std::cos((side + 1) * pi / 4) * 1.2);
    right.Add(sound, time, gain * std::sin((side + 1) * pi / 4) * 1.2);
}

void Song::Play(Instrument instrument, std::string_view notes, double beat, double gain, double side) {
    const std::string_view all = notes;
    const double begin = beat;
    // In beats. A length given after a colon stays in force for the following words, so "C4+E4:2
    // G4:1 -" is a chord of 2 beats, a note of 1 and a rest of 1, which fills one bar.
    double length = 1;
    while (!notes.empty()) {
        // At the last word, `find` returns npos, which is limited to the size here. Repeated
        // spaces give empty words, which are skipped.
        const auto end = std::min(notes.find(' '), notes.size());
        std::string_view word = notes.substr(0, end);
        notes.remove_prefix(std::min(end + 1, notes.size()));
        if (word.empty()) continue;
        if (const auto colon = word.find(':'); colon != std::string_view::npos) {
            length = std::stod(std::string(word.substr(colon + 1)));
            word = word.substr(0, colon);
        }
        // A rest skips this loop and only moves the beat on. The notes of a chord are added one by
        // one at the same beat.
        while (word != "-" && !word.empty()) {
            const auto plus = std::min(word.find('+'), word.size());
            // Sounds for 96% of its length, which separates it slightly from the next.
            Add(instrument(Pitch(word.substr(0, plus)), length * 60 / tempo * 0.96), beat, gain * chance(0.9, 1.05),
                side);
            word.remove_prefix(std::min(plus + 1, word.size()));
        }
        beat += length;
    }
    // Bars have 4 beats. The check comes last, so the notes are already in the song when it
    // throws.
    if (const double bars = (beat - begin) / 4; std::abs(bars - std::round(bars)) > 1e-6)
        throw std::invalid_argument("These notes do not fill their last bar: " + std::string(all));
}

// Each character is a sixteenth: '.' is silent, 'x' is loud, and others are played at 0.45. Step 6
// in the second round of 16 steps falls 5.5 beats after the start. The drum is computed anew for
// each hit, so that no two are quite alike.
void Song::Beat(const Drum& drum, std::string_view steps, double beat, int times, double gain, double side) {
    for (int i = 0; i < times; ++i)
        for (std::size_t step = 0; step < steps.size(); ++step)
            if (steps[step] != '.')
                Add(drum(chance), beat + (double(i) * double(steps.size()) + double(step)) / 4,
                    gain * (steps[step] == 'x' ? 1 : 0.45) * chance(0.9, 1.05), side);
}

std::vector<float> Song::Finish(double beats, bool loops) {
    // The length without the tails of the last notes: 8 beats at tempo 120 are 4 seconds.
    const auto whole = static_cast<std::size_t>(beats * 60 / tempo * Rate);
    for (Sound* channel : {&left, &right}) {
        Sound hall = *channel;
        // Keeps the bass out of the reverberation. The rooms differ a little between the channels,
        // which makes the sound wider.
        hall.HighPass(250);
        Sound wet;
        channel->Add(hall.Room(channel == &left ? 1.5 : 1.62, 0.1, 4200), 0, 0.28);
        if (!loops) continue;
        // What rings on past the end is added to the beginning, so that the repetition continues
        // it without a gap. The remainder also handles tails longer than the loop, which must not
        // be empty.
        for (std::size_t i = whole; i < channel->samples.size(); ++i)
            channel->samples[i % whole] += channel->samples[i];
        channel->samples.resize(whole);
    }
    // Without a loop, the channels can differ in length; the shorter one is filled with silence.
    const std::size_t length = std::max(left.samples.size(), right.samples.size());
    left.samples.resize(length);
    right.samples.resize(length);
    // Both channels are compressed together, so that the center doesn't move.
    std::vector<float> both(length * 2);
    double level = 0;
    // Not zero, so that a silent song doesn't cause a division by zero. `power` starts above zero
    // for the same reason.
    double loudest = 1e-6;
    for (std::size_t i = 0; i < length; ++i) {
        const double now = std::max(std::abs(left.samples[i]), std::abs(right.samples[i]));
        // Rises quickly and falls slowly, so that the volume doesn't flutter between beats.
        level = now > level ? level + (now - level) * 0.01 : level * 0.99996;
        // Quiet parts are raised, but a level below 0.25 counts as 0.25, which limits the gain to
        // about 1.87.
        const double gain = 1 / std::pow(std::max(level, 0.25), 0.45);
        both[i * 2] = static_cast<float>(left.samples[i] * gain);
        both[i * 2 + 1] = static_cast<float>(right.samples[i] * gain);
        loudest = std::max(loudest, now * gain);
    }
    double power = 1e-9;
    for (float& sample : both) {
        // Rounds off the peaks softly; the loudest sample ends at about 0.91.
        sample = static_cast<float>(std::tanh(1.5 * sample / loudest));
        power += double(sample) * sample / double(both.size());
    }
    // Gives all songs the same loudness.
    const double gain = std::min(0.17 / std::sqrt(power), 0.85);
    for (float& sample : both)
        sample = static_cast<float>(sample * gain);
    return both;
}

}
