/*
 * Holds a copy of the skills to edit beside an untouched initial copy, and derives everything else
 * from their difference. Spent points are not stored: Added() compares the copies, and
 * AvailableSkillPoints() subtracts the result from the budget. Give() is where single changes are
 * limited, and Autofill() goes through it too.
 */
#include "client/fighters/DistributionData.h"

#include "base/core/RandomGenerator.h"

#include <algorithm>

namespace tolvex {

DistributionData::DistributionData(std::vector<SkillData> given, std::int32_t pointsBudget, std::uint8_t fighterLevel)
    : skills(std::move(given)), pointsBudget(pointsBudget), level(fighterLevel) {
    std::ranges::sort(skills, {}, [](const SkillData& skill) { return SkillData::PlaceOf(skill.Skill); });
    // Copied after sorting, so that Reset() restores the same order.
    initialSkills = skills;
}

std::int32_t DistributionData::Value(AllSkillsEnum skill) const {
    const SkillData* const held = GetSkill(skills, skill);
    return held ? held->Value : 0;
}

std::int32_t DistributionData::InitialValue(AllSkillsEnum skill) const {
    const SkillData* const held = GetSkill(initialSkills, skill);
    return held ? held->Value : 0;
}

std::map<std::uint8_t, std::int32_t> DistributionData::Added() const {
    std::map<std::uint8_t, std::int32_t> added;
    for (const SkillData& skill : skills)
        if (const std::int32_t more = skill.Value - InitialValue(skill.Skill))
            added[static_cast<std::uint8_t>(skill.Skill)] = more;
    return added;
}

std::int32_t DistributionData::AvailableSkillPoints() const {
    std::int32_t left = pointsBudget;
    for (const auto& [skill, points] : Added())
        left -= points;
    return left;
}

std::int32_t DistributionData::RoomOf(AllSkillsEnum skill) const {
    const SkillData* const held = GetSkill(skills, skill);
    // Base stats have no room, nor do skills that are already above their cap.
    return held && !held->IsBaseStat() ? std::max(held->CurrentCap(level) - held->Value, 0) : 0;
}

void DistributionData::Give(AllSkillsEnum skill, std::int32_t points) {
    const auto held = std::ranges::find(skills, skill, &SkillData::Skill);
    if (held == skills.end()) return;
    const std::int32_t most = std::min(RoomOf(skill), std::max(AvailableSkillPoints(), 0));
    // With initial value 10, value 13, cap 20 and 4 points left, asking for 9 gives 4, and asking
    // for -5 takes only 3.
    held->Value += std::clamp(points, InitialValue(skill) - held->Value, most);
}

void DistributionData::Autofill() {
    Reset();
    std::vector<AllSkillsEnum> open;
    for (const SkillData& skill : skills)
        open.push_back(skill.Skill);
    while (AvailableSkillPoints() > 0) {
        // Each remaining skill has room for a point, so each round spends exactly one and the loop
        // ends.
        std::erase_if(open, [&](AllSkillsEnum skill) { return RoomOf(skill) == 0; });
        if (open.empty()) return;
        Give(open[static_cast<std::size_t>(CustomRandom::Random().Between(0, static_cast<int>(open.size())))], 1);
    }
}

}
