#pragma once

#include <cstdint>

namespace tolvex {

// A fighter's league position when the opponent was found. Results show the change since then.
struct PrefightFighterInfo {
    std::int32_t Division = 0;
    std::int64_t Rank = 0;
    double Trophies = 0; // only of the player's own fighter
    bool WasLeveledUp = false;
};

}
