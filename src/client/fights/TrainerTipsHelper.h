#pragma once

#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/FightCategory.h"

#include <string>
#include <vector>

namespace tolvex {

class BreakdownScore;

// What a trainer has to say after a defeat, in the order in which he says it.
ENUMERATION(TrainerTipsActivateType, std::int32_t, BaseState = 0, GameplanTakedownAndStandUp = 1,
            GameplanGoIntoAndOutClinch = 2, GameplanOpponentMostAttackAttemptAndDefendingFocus = 3, Discipline = 4,
            Talent = 5, GameplanNoPointAssignedToAnyTacticsSection = 6,
            GameplanOffensiveSkillsAndSkillPointsNotMatch = 7, ArenaDifferencePercentageInSumSkill = 8,
            MJCustomFight = 9);

namespace TrainerTipsHelper {

// Of a fighter whose additional record is there. `attacks` is what the other one has tried.
std::vector<TrainerTipsActivateType> GetActivatedTrainerTips(FighterInfo& fighter, const FighterInfo& opponent,
                                                             FightCategory category, const BreakdownScore& attacks);
std::string GetText(TrainerTipsActivateType tip, std::int64_t opponentId);

// Whether the player has read it.
bool HasSeen(TrainerTipsActivateType tip);
void MarkAsSeen(TrainerTipsActivateType tip);

}

}
