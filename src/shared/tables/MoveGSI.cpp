/*
 * Describes a fight move row and resolves its ids in other grids. A move stores only the ids of
 * its group and skills, so the two row lookups go through GetGrid on each call. The reverse
 * search, from a defense skill to attack skills, scans the whole move grid.
 */
#include "shared/tables/MoveGSI.h"

#include "shared/tables/MoveGroupGSI.h"
#include "shared/tables/SkillGSI.h"

namespace tolvex {

DESCRIBE(MoveGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, AttackSkillId);
    MEMBER(2, BasicCriticalPotential);
    MEMBER(3, BasicDamage);
    MEMBER(4, ComboFactor);
    MEMBER(5, DefenseSkillId);
    MEMBER(6, Difficulty);
    MEMBER(7, EnergyCost);
    MEMBER(8, Executable);
    MEMBER(9, Left);
    MEMBER(10, MoveDuration);
    MEMBER(11, MoveGroupId);
    MEMBER(12, Points);
    MEMBER(13, SkillRequirement);
    MEMBER(14, Right);
    MEMBER(15, TacticFactors);
    MEMBER(16, SituationChangeBlockAttackerId);
    MEMBER(17, SituationChangeBlockDefenderId);
    MEMBER(18, SituationChangeMissAttackerId);
    MEMBER(19, SituationChangeMissDefenderId);
    MEMBER(20, SituationChangeSuccessAttackerId);
    MEMBER(21, SituationChangeSuccessDefenderId);
    MEMBER(22, SubmissionValue);
    MEMBER(23, MoveMissDuration);
    MEMBER(24, MoveBlockDuration);
    MEMBER(25, MoveMissInitiativePenalty);
    MEMBER(26, CanBeComboMove);
}
GRID(MoveGSI);

RowPointer<MoveGroupGRSI> MoveGRSI::MoveGroupGRSI() const {
    return GetGrid<MoveGroupGSI>()->Get(MoveGroupId);
}

RowPointer<SkillGRSI> MoveGRSI::AttackeSkillGRSI() const {
    return GetGrid<SkillGSI>()->Get(AttackSkillId);
}

// If two moves pair attack skill 4 with defense skill 7 and a third pairs 5 with 7, the result for
// 7 holds 4 twice and 5 once.
std::vector<std::uint8_t> MoveGSI::GetAttackSkillIdForDefenseSkillId(std::uint8_t defenseSkillId) const {
    std::vector<std::uint8_t> skills;
    for (const auto& [key, row] : Values())
        if (row->DefenseSkillId == defenseSkillId) skills.push_back(row->AttackSkillId);
    return skills;
}

}
