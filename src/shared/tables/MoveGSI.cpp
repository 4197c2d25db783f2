#include "shared/tables/MoveGSI.h"

#include "shared/tables/MoveGroupGSI.h"
#include "shared/tables/SkillGSI.h"

namespace tolvex {

DESCRIBE(MoveGRSI) {
    d.Member(0, "LocKey", &MoveGRSI::LocKey)
        .Member(1, "AttackSkillId", &MoveGRSI::AttackSkillId)
        .Member(2, "BasicCriticalPotential", &MoveGRSI::BasicCriticalPotential)
        .Member(3, "BasicDamage", &MoveGRSI::BasicDamage)
        .Member(4, "ComboFactor", &MoveGRSI::ComboFactor)
        .Member(5, "DefenseSkillId", &MoveGRSI::DefenseSkillId)
        .Member(6, "Difficulty", &MoveGRSI::Difficulty)
        .Member(7, "EnergyCost", &MoveGRSI::EnergyCost)
        .Member(8, "Executable", &MoveGRSI::Executable)
        .Member(9, "Left", &MoveGRSI::Left)
        .Member(10, "MoveDuration", &MoveGRSI::MoveDuration)
        .Member(11, "MoveGroupId", &MoveGRSI::MoveGroupId)
        .Member(12, "Points", &MoveGRSI::Points)
        .Member(13, "SkillRequirement", &MoveGRSI::SkillRequirement)
        .Member(14, "Right", &MoveGRSI::Right)
        .Member(15, "TacticFactors", &MoveGRSI::TacticFactors)
        .Member(16, "SituationChangeBlockAttackerId", &MoveGRSI::SituationChangeBlockAttackerId)
        .Member(17, "SituationChangeBlockDefenderId", &MoveGRSI::SituationChangeBlockDefenderId)
        .Member(18, "SituationChangeMissAttackerId", &MoveGRSI::SituationChangeMissAttackerId)
        .Member(19, "SituationChangeMissDefenderId", &MoveGRSI::SituationChangeMissDefenderId)
        .Member(20, "SituationChangeSuccessAttackerId", &MoveGRSI::SituationChangeSuccessAttackerId)
        .Member(21, "SituationChangeSuccessDefenderId", &MoveGRSI::SituationChangeSuccessDefenderId)
        .Member(22, "SubmissionValue", &MoveGRSI::SubmissionValue)
        .Member(23, "MoveMissDuration", &MoveGRSI::MoveMissDuration)
        .Member(24, "MoveBlockDuration", &MoveGRSI::MoveBlockDuration)
        .Member(25, "MoveMissInitiativePenalty", &MoveGRSI::MoveMissInitiativePenalty)
        .Member(26, "CanBeComboMove", &MoveGRSI::CanBeComboMove);
}
GRID(MoveGSI);

RowPointer<MoveGroupGRSI> MoveGRSI::MoveGroupGRSI() const {
    return GetGrid<MoveGroupGSI>()->Get(MoveGroupId);
}

RowPointer<SkillGRSI> MoveGRSI::AttackeSkillGRSI() const {
    return GetGrid<SkillGSI>()->Get(AttackSkillId);
}

std::vector<std::uint8_t> MoveGSI::GetAttackSkillIdForDefenseSkillId(std::uint8_t defenseSkillId) const {
    std::vector<std::uint8_t> skills;
    for (const auto& [key, row] : Values())
        if (row->DefenseSkillId == defenseSkillId) skills.push_back(row->AttackSkillId);
    return skills;
}

}
