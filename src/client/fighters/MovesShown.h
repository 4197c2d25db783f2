#pragma once

#include "client/fighters/FighterInfo.h"

#include <optional>

namespace tolvex {

// What "FightMoveUnlockedDisplayPopup" is about: all moves of a skill, and the first that somebody has just learned.
struct MovesShown {
    AllSkillsEnum skill{};
    FighterPointer fighter;
    std::optional<std::int32_t> before{}; // his points until a moment ago
};

}
