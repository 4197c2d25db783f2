#pragma once

#include "shared/enums/AllSkillsEnum.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A fighter's value in one skill.
class SkillData {
public:
    SkillData(AllSkillsEnum skill, std::int32_t value, std::optional<std::int32_t> customMaxCap = {})
        : Skill(skill), Value(value), CustomMaxCap(customMaxCap) {}

    AllSkillsEnum Skill;
    std::int32_t Value;
    std::optional<std::int32_t> CustomMaxCap; // only for this fighter

    // Sort order in lists: attacks, defences, then base stats.
    static int PlaceOf(AllSkillsEnum skill);
    // Physical attributes, which have their own caps.
    static bool IsBaseStat(AllSkillsEnum skill);
    bool IsBaseStat() const { return IsBaseStat(Skill); }
    static bool IsAttackSkill(AllSkillsEnum skill);
    bool IsAttackSkill() const { return IsAttackSkill(Skill); }

    // The highest value that training can reach at this fighter level.
    std::int32_t MaxTrainableSkillPointsOnThisLevel(std::uint8_t fighterLevel) const;
    std::int32_t CurrentCap(std::uint8_t fighterLevel) const;

    // Empty if the table doesn't contain the skill.
    std::string GetName() const;
    std::string GetDescription() const;
};

// Null if the list doesn't contain the skill.
const SkillData* GetSkill(const std::vector<SkillData>& skills, AllSkillsEnum skill);

}
