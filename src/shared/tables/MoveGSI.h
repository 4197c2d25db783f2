#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

struct MoveGroupGRSI;
struct SkillGRSI;

// A fight move.
struct MoveGRSI : GridRowStorageItem {
    DESCRIBED(MoveGRSI)

    std::string LocKey;
    std::uint8_t AttackSkillId = 0;
    float BasicCriticalPotential = 0;
    std::uint8_t BasicDamage = 0;
    std::uint8_t ComboFactor = 0;
    std::uint8_t DefenseSkillId = 0;
    float Difficulty = 0;
    std::uint8_t EnergyCost = 0;
    bool Executable = false; // can be unlocked by training a skill
    std::uint8_t Left = 0;
    float MoveDuration = 0; // duration after a success
    std::uint8_t MoveGroupId = 0;
    std::uint8_t Points = 0;
    std::int32_t SkillRequirement = 0; // points of the attack skill that unlock the move
    std::uint8_t Right = 0;
    OrderedMap<std::uint8_t, std::int16_t> TacticFactors; // by tactic
    std::uint8_t SituationChangeBlockAttackerId = 0;      // the new situation of both fighters
    std::uint8_t SituationChangeBlockDefenderId = 0;
    std::uint8_t SituationChangeMissAttackerId = 0;
    std::uint8_t SituationChangeMissDefenderId = 0;
    std::uint8_t SituationChangeSuccessAttackerId = 0;
    std::uint8_t SituationChangeSuccessDefenderId = 0;
    std::uint8_t SubmissionValue = 0;
    float MoveMissDuration = 0;
    float MoveBlockDuration = 0;
    std::uint8_t MoveMissInitiativePenalty = 0;
    bool CanBeComboMove = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }

    std::uint8_t Group() const { return MoveGroupId; }
    RowPointer<tolvex::MoveGroupGRSI> MoveGroupGRSI() const;
    RowPointer<SkillGRSI> AttackeSkillGRSI() const;
};

class MoveGSI : public ByteStaticGSI<StorageKeyType::Moves, MoveGRSI> {
public:
    // Contains one entry for each move that the skill defends against.
    std::vector<std::uint8_t> GetAttackSkillIdForDefenseSkillId(std::uint8_t defenseSkillId) const;
};

}
