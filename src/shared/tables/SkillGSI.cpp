/*
 * Describes the skills and collects the ids of those that meet a condition. Each public query
 * passes its test to Where, which scans the table and keeps its order.
 */
#include "shared/tables/SkillGSI.h"

namespace tolvex {

namespace {

// The condition is a plain function pointer, so the lambdas passed in can't capture anything.
std::vector<std::uint8_t> Where(const SkillGSI& skills, bool (*condition)(const SkillGRSI&)) {
    std::vector<std::uint8_t> ids;
    for (const auto& [key, row] : skills.Values())
        if (condition(*row)) ids.push_back(key);
    return ids;
}

}

DESCRIBE(SkillGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, AttackType);
    MEMBER(2, DefenseType);
    MEMBER(3, CoreStatType);
}
GRID(SkillGSI);

std::vector<std::uint8_t> SkillGSIExt::FightSkills(const SkillGSI& skills) {
    return Where(skills, [](const SkillGRSI& skill) { return skill.IsFightSkill(); });
}

std::vector<std::uint8_t> SkillGSIExt::BaseSkills(const SkillGSI& skills) {
    return Where(skills, [](const SkillGRSI& skill) { return skill.IsBasicSkill(); });
}

std::vector<std::uint8_t> SkillGSIExt::NonFightSkills(const SkillGSI& skills) {
    return Where(skills, [](const SkillGRSI& skill) { return !skill.IsFightSkill(); });
}

// A skill with both AttackType and CoreStatType is in FightSkills and BaseSkills, but not here.
std::vector<std::uint8_t> SkillGSIExt::ResettableSkills(const SkillGSI& skills) {
    return Where(skills, [](const SkillGRSI& skill) { return skill.IsFightSkill() && !skill.IsBasicSkill(); });
}

}
