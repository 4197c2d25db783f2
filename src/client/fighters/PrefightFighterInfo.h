#pragma once

#include <cstdint>

namespace tolvex {

// Where a fighter stood in the league when his opponent was found; results show what has changed since.
struct PrefightFighterInfo {
    std::int32_t Division = 0;
    std::int64_t Rank = 0;
    double Trophies = 0; // of the player's own fighter
    bool WasLeveledUp = false;
};

}
