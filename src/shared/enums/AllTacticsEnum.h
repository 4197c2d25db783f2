#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The keys of the table of tactics.
ENUMERATION(AllTacticsEnum, std::uint8_t, Aggressive = 1, StandingTakedown = 2, StandingPunches = 3, ClinchPunches = 4,
            GoIntoClinch = 5, GetOffTheGround = 6, Submission = 7, Defensive = 8, LowKicks = 9, HighKicksDefense = 10,
            LowKicksDefense = 11, StandingKnees = 12, ClinchTakedown = 13, ClinchElbows = 14, TakedownDefense = 15,
            GetOutOfClinch = 16, HighKicks = 17, BalancedApproach = 18, KneesDefense = 19, GroundPunches = 20,
            GroundElbows = 21, BoxingDefense = 22, ElbowsDefense = 23, BalancedDefense = 24, SubmissionDefense = 25,
            ClinchKnees = 26);

}
