#pragma once

#include "shared/enums/AllSkillsEnum.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// How good a fighter is at something.
class SkillData {
public:
    SkillData(AllSkillsEnum skill, std::int32_t value, std::optional<std::int32_t> customMaxCap = {})
        : Skill(skill), Value(value), CustomMaxCap(customMaxCap) {}

    AllSkillsEnum Skill;
    std::int32_t Value;
    std::optional<std::int32_t> CustomMaxCap; // of this fighter alone

    // Where it stands in lists: attacks first, then defences, then the body.
    static int PlaceOf(AllSkillsEnum skill);
    // The body's own qualities, which have caps of their own.
    static bool IsBaseStat(AllSkillsEnum skill);
    bool IsBaseStat() const { return IsBaseStat(Skill); }
    static bool IsAttackSkill(AllSkillsEnum skill);
    bool IsAttackSkill() const { return IsAttackSkill(Skill); }

    // How far the skill can be trained at a fighter's level.
    std::int32_t MaxTrainableSkillPointsOnThisLevel(std::uint8_t fighterLevel) const;
    std::int32_t CurrentCap(std::uint8_t fighterLevel) const;

    // Empty for a skill that the table does not have.
    std::string GetName() const;
    std::string GetDescription() const;
};

// Null when the list does not have the skill.
const SkillData* GetSkill(const std::vector<SkillData>& skills, AllSkillsEnum skill);

}
