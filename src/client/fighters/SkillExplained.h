#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What "SkillsExplanationPopup" is about: a skill, and how far somebody is with it.
struct SkillExplained {
    AllSkillsEnum skill{};
    FighterPointer fighter;
    std::optional<std::int32_t> before = {}; // the points that he had when he last looked: what came since is new
};

}
