#pragma once

#include "tools/sounds/Sound.h"

#include <functional>
#include <string_view>

namespace tolvex {

// Instruments that play a note of a pitch in hertz and a length in seconds; what rings on lasts longer.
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

// A piece of music in the making, in stereo. Places and lengths are in beats.
class Song {
public:
    Song(double tempo, unsigned seed, double swing = 0) : tempo(tempo), swing(swing), chance(seed) {}

    using Instrument = Sound (*)(double hertz, double seconds);
    using Drum = std::function<Sound(Chance&)>;

    // "D4:1 - F4+A4:0.5 A4:1.5": notes and chords with their lengths, a rest is "-"; without a length it stays as before.
    // Throws when they do not last a whole number of bars of four beats; the last chord of a piece may ring longer.
    void Play(Instrument instrument, std::string_view notes, double beat, double gain, double side = 0);
    // "x...o...": a place for each sixteenth; x is loud, o soft.
    void Beat(const Drum& drum, std::string_view steps, double beat, int times, double gain, double side = 0);
    void Add(const Sound& sound, double beat, double gain, double side = 0);

    // Left and right in turn. A loop carries what still rings at its end over to its beginning.
    std::vector<float> Finish(double beats, bool loops);

private:
    double TimeOf(double beat) const;

    double tempo;
    double swing; // how late every second sixteenth comes, 0 to 0.5
    Chance chance;
    Sound left;
    Sound right;
};

}
