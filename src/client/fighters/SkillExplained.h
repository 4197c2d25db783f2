#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What "SkillsExplanationPopup" is about: a skill, and how far somebody is with it.
struct SkillExplained {
    AllSkillsEnum skill{};
    FighterPointer fighter;
};

}
