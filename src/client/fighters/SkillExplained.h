#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What "SkillsExplanationPopup" is about: a skill, and how far somebody is with it.
struct SkillExplained {
    AllSkillsEnum skill{};
    FighterPointer fighter;
    std::vector<AllSkillsEnum> all{}; // those that can be looked at one after another
};

}
