/*
 * Keeps track of skill points while they are handed out. Both constructors fill Skills and the
 * budget and end in SetUp, which sorts the skills and records the start state that later checks
 * rely on. The points still available are computed from the present sum, so Modify, Autofill and
 * Reset have no counter to update.
 */
#include "client/recruiting/DistributionData.h"

#include "base/core/RandomGenerator.h"
#include "shared/rules/TrainingHelper.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

std::ptrdiff_t PlaceOf(const SkillData& skill) {
    using enum AllSkillsEnum;
    constexpr std::array order{Punches,       Elbows,          Knees,
                               HighKicks,     LowKicks,        Clinchwork,
                               Takedown,      GroundGrapplingPositions,
                               Submissions,   StrikeDefense,   KneesDefense,
                               KickDefense,   TakedownDefense, AdvancedSubmissionDefenseandEscape,
                               Agility,       Condition,       Strength};
    const auto found = std::ranges::find(order, skill.Skill);
    // Skills that aren't in the list get -1 and so come first; the stable sort keeps them in their
    // given order.
    return found == order.end() ? -1 : found - order.begin();
}

}

DistributionData::DistributionData(const FighterInfo& fighter, const std::vector<std::int16_t>& ownedEquipment)
    : PointsBudget(fighter.fighterSimpleDTO()->UnassignedFighterSkillPoints.value_or(0)),
      CurrentFighterLevel(fighter.Level()) {
    for (const FighterSkillDTO& skill : fighter.Skills())
        Skills.emplace_back(static_cast<AllSkillsEnum>(skill.SkillId), skill.SkillPoints,
                            TrainingHelper::EquipmentsCap(ownedEquipment, skill.SkillId));
    SetUp();
}

DistributionData::DistributionData(const RecruitableFighter& recruit)
    : PointsBudget(recruit.RemainingSkillPoints()), CurrentFighterLevel(recruit.Level()) {
    for (const auto& [skill, points] : recruit.Skills)
        Skills.emplace_back(static_cast<AllSkillsEnum>(skill), points);
    SetUp();
}

void DistributionData::SetUp() {
    std::ranges::stable_sort(Skills, {}, &PlaceOf);
    InitialSkills = Skills;
    originalSkillPointSum = GetTotalSkillPoints(true);
}

std::int32_t DistributionData::GetTotalSkillPoints(bool includeBaseStats) const {
    std::int32_t sum = 0;
    for (const SkillData& skill : Skills)
        if (includeBaseStats || !skill.IsBaseStat()) sum += skill.Value;
    return sum;
}

std::int32_t DistributionData::AvailableSkillPoints() const {
    // A start sum of 40 and a budget of 10 allow 50 in total; with 44 assigned now, 6 are left.
    return originalSkillPointSum + PointsBudget - GetTotalSkillPoints(true);
}

// The skill must be one of those the object was built with; the same goes for Find.
const SkillData& DistributionData::InitialOf(AllSkillsEnum skill) const {
    return *std::ranges::find(InitialSkills, skill, &SkillData::Skill);
}

SkillData& DistributionData::Find(AllSkillsEnum skill) {
    return *std::ranges::find(Skills, skill, &SkillData::Skill);
}

bool DistributionData::IsChanged() const {
    return std::ranges::any_of(Skills,
                               [&](const SkillData& one) { return one.Value != InitialOf(one.Skill).Value; });
}

bool DistributionData::Modify(AllSkillsEnum skill, std::int32_t step) {
    SkillData& changed = Find(skill);
    step = std::min(step, AvailableSkillPoints());
    // The start value is the lower limit: at 12 with a start of 10, a step of -8 becomes -2.
    step = std::max(step, InitialOf(skill).Value - changed.Value);
    // The cap doesn't shorten a step: from 18 with a cap of 20, a step of 3 is refused as a whole.
    if (step == 0 || (step > 0 && changed.Value + step > changed.CurrentCap(CurrentFighterLevel))) return false;
    changed.Value += step;
    return true;
}

void DistributionData::LevelUp() {
    ++CurrentFighterLevel;
    // The start sum and the budget stay as they are, so points not yet spent remain available at
    // the new level.
    InitialSkills = Skills;
}

void DistributionData::Autofill(std::span<const AllSkillsEnum> among) {
    std::vector<SkillData*> open;
    for (const AllSkillsEnum skill : among)
        open.push_back(&Find(skill));
    for (std::int32_t left = AvailableSkillPoints(); left > 0; --left) {
        // Skills at their cap drop out; once none is open, the remaining points stay unspent.
        std::erase_if(open, [&](const SkillData* one) { return one->Value >= one->CurrentCap(CurrentFighterLevel); });
        if (open.empty()) return;
        const auto drawn = CustomRandom::RandomRange(0, static_cast<std::int32_t>(open.size()));
        ++open[static_cast<std::size_t>(drawn)]->Value;
    }
}

}
