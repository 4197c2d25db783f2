#pragma once

#include "tools/sounds/Sound.h"

#include <functional>
#include <string_view>

namespace tolvex {

// Instruments that play a note with a pitch in hertz and a length in seconds. Decaying sounds last longer.
namespace Band {
Sound Kick(Chance& chance);
Sound Snare(Chance& chance);
Sound Rim(Chance& chance);
Sound Clap(Chance& chance);
Sound Hat(bool open, Chance& chance);
Sound Crash(Chance& chance);
Sound Tom(double hertz, Chance& chance);
Sound Bass(double hertz, double seconds);
Sound SubBass(double hertz, double seconds);
Sound Keys(double hertz, double seconds);
Sound Pad(double hertz, double seconds);
Sound Strings(double hertz, double seconds);
Sound Brass(double hertz, double seconds);
Sound Pluck(double hertz, double seconds);
Sound Lead(double hertz, double seconds);
}

// A stereo song that is being composed. Positions and lengths are in beats.
class Song {
public:
    Song(double tempo, unsigned seed, double swing = 0) : tempo(tempo), swing(swing), chance(seed) {}

    using Instrument = Sound (*)(double hertz, double seconds);
    using Drum = std::function<Sound(Chance&)>;

    // "D4:1 - F4+A4:0.5 A4:1.5": notes and chords with their lengths; "-" is a rest. Without a length, the previous one
    // is used. Throws when the total is not a whole number of four-beat bars; the last chord of a song may be longer.
    void Play(Instrument instrument, std::string_view notes, double beat, double gain, double side = 0);
    // "x...o...": one character for each sixteenth; x is loud, o is soft.
    void Beat(const Drum& drum, std::string_view steps, double beat, int times, double gain, double side = 0);
    void Add(const Sound& sound, double beat, double gain, double side = 0);

    // Returns interleaved stereo samples. In a loop, the sound that is still decaying at the end continues at the
    // beginning.
    std::vector<float> Finish(double beats, bool loops);

private:
    double TimeOf(double beat) const;

    double tempo;
    double swing; // delay of every second sixteenth, 0 to 0.5
    Chance chance;
    Sound left;
    Sound right;
};

}
