#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The keys of the table of skills that are used in code.
ENUMERATION(AllSkillsEnum, std::uint8_t, Clinchwork = 1, Punches = 2, Elbows = 3, Agility = 4, Condition = 5,
            Strength = 6, GroundGrapplingPositions = 7, AdvancedSubmissionDefenseandEscape = 8, Takedown = 9,
            TakedownDefense = 10, Submissions = 11, StrikeDefense = 12, KneesDefense = 13, KickDefense = 14,
            LowKicks = 15, HighKicks = 16, Knees = 17, Generic = 18);

}
