#pragma once

#include "base/core/RandomGenerator.h"

#include <string>

namespace tolvex::TypedCode {

// Four digits that the player types before something is gone for good, and how he reads them best.
inline std::string Draw() {
    return std::to_string(CustomRandom::Random().Between(1000, 9999));
}
inline std::string Spaced(const std::string& code) {
    std::string spaced;
    for (const char digit : code)
        spaced += (spaced.empty() ? "" : "   ") + std::string(1, digit);
    return spaced;
}

}
