#pragma once

#include <vector>

namespace tolvex {

struct Tune {
    const char* path;
    std::vector<float> (*play)(); // in stereo
};
extern const std::vector<Tune> Tunes;

}
