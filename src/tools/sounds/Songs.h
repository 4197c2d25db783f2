/*
 * Declares the list of tunes, pairing a path with the function that renders it.
 */
#pragma once

#include <vector>

namespace tolvex {

struct Tune {
    const char* path;
    std::vector<float> (*play)(); // stereo samples
};
extern const std::vector<Tune> Tunes;

}
