#pragma once

#include "base/core/RandomGenerator.h"

#include <string>

namespace tolvex::TypedCode {

// A code of four digits that the player must type before a permanent deletion, and its display format.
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
