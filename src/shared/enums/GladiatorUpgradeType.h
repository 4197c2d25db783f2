/*
 * Numbers the kinds of gladiator upgrades; a zeroed value reads as Skill.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(GladiatorUpgradeType, std::int32_t, Skill = 0, Talent = 1, Discipline = 2, Reroll = 3, Boost = 4,
            MentalTraining = 5);

}
