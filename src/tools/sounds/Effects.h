#pragma once

#include "tools/sounds/Sound.h"

namespace tolvex {

// The sound of a strike on a body.
struct Blow {
    double weight = 1;   // higher values sound deeper and longer
    double snap = 1;     // amount of cracking
    double cloth = 0;    // amount of rustling
    double critical = 0; // adds a boom
};
Sound Hit(const Blow& blow, Chance& chance);
Sound Whoosh(double length, double speed, Chance& chance);
Sound Rustle(double length, Chance& chance);

// A voice without words. Pitches are in hertz, at the beginning and the end; a vowel is "a", "o", "u", "e" or "m".
struct Cry {
    double length = 0.25;
    double from = 130;
    double to = 95;
    char vowel = 'a';
    char towards = 'u';
    double breath = 0.3;
    double rough = 0.3;
    bool woman = false;
};
Sound Voice(const Cry& cry, Chance& chance);
struct Breath {
    double length = 0.5;
    bool inwards = false;
    bool woman = false;
};
Sound Gasp(const Breath& breath, Chance& chance);
// Many voices with applause.
Sound Crowd(double length, bool happy, Chance& chance);
Sound Murmur(double length, Chance& chance);

Sound Bell(double hertz, double seconds, double brightness = 1);
Sound RingBell(int strokes);
Sound Clapper(int strokes, Chance& chance);
Sound Clink(Chance& chance);

}
