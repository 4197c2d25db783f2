#pragma once

#include <string>
#include <vector>

namespace tolvex {

// Compares the motions of fights with the moves that the tables allow, by their keys, so that whoever makes motions sees
// what is missing.
struct MoveCoverage {
    std::vector<std::string> motions;
    std::vector<std::string> moves;
    std::vector<std::string> movesWithoutMotion;
    std::vector<std::string> motionsWithoutMove;

    // Tells the log as well.
    static MoveCoverage Check();
};

}
