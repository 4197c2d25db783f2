#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The parts of a manager's score.
ENUMERATION(ManagerScoreFactors, std::uint8_t, gymTier = 1, championBelts = 2, tournamentBelts = 3,
            unlockedEpicTalents = 4, fightersLevels = 5, unlockedRareTalents = 6, unlockedCommonTalents = 7,
            trophies = 8, fightClubs = 9, campaignLevels = 10, prestige = 11, arenaDivisionsReached = 12);

}
