#pragma once

#include "client/fighters/FighterInfo.h"

#include <optional>

namespace tolvex {

// The subject of "FightMoveUnlockedDisplayPopup": all moves of a skill, including newly learned ones.
struct MovesShown {
    AllSkillsEnum skill{};
    FighterPointer fighter;
    std::optional<std::int32_t> before{}; // the skill's points before the change
};

}
