#pragma once

#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/FightCategory.h"

#include <string>
#include <vector>

namespace tolvex {

class BreakdownScore;

// The trainer's tips after a defeat, in the order in which they are shown.
ENUMERATION(TrainerTipsActivateType, std::int32_t, BaseState = 0, GameplanTakedownAndStandUp = 1,
            GameplanGoIntoAndOutClinch = 2, GameplanOpponentMostAttackAttemptAndDefendingFocus = 3, Discipline = 4,
            Talent = 5, GameplanNoPointAssignedToAnyTacticsSection = 6,
            GameplanOffensiveSkillsAndSkillPointsNotMatch = 7, ArenaDifferencePercentageInSumSkill = 8,
            MJCustomFight = 9);

namespace TrainerTipsHelper {

// Needs the fighter's additional record. `attacks` contains the opponent's attempts.
std::vector<TrainerTipsActivateType> GetActivatedTrainerTips(FighterInfo& fighter, const FighterInfo& opponent,
                                                             FightCategory category, const BreakdownScore& attacks);
std::string GetText(TrainerTipsActivateType tip, std::int64_t opponentId);

// Whether the player has read the tip.
bool HasSeen(TrainerTipsActivateType tip);
void MarkAsSeen(TrainerTipsActivateType tip);

}

}
