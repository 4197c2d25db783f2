#pragma once

#include <string>
#include <vector>

namespace tolvex {

// Compares the keys of the fight animations with the moves that the tables allow, to show animators what is missing.
struct MoveCoverage {
    std::vector<std::string> motions;
    std::vector<std::string> moves;
    std::vector<std::string> movesWithoutMotion;
    std::vector<std::string> motionsWithoutMove;

    // Also writes the result to the log.
    static MoveCoverage Check();
};

}
