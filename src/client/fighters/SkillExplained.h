#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The subject of "SkillsExplanationPopup": a skill and a fighter's progress in it.
struct SkillExplained {
    AllSkillsEnum skill{};
    FighterPointer fighter;
    std::vector<AllSkillsEnum> all{}; // the skills that the player can browse
};

}
