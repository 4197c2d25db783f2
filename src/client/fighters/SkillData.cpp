/*
 * Sorts skills into groups, works out how far training can raise them and looks up their texts.
 * The groups come from fixed lists in the code, the caps from the rules for the fighter's level,
 * and the texts from the skill table. CurrentCap builds on the level's cap, whose rule depends on
 * IsBaseStat.
 */
#include "client/fighters/SkillData.h"

#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/SkillGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// The enumeration's number is the key of the row, so the two must stay in step.
RowPointer<SkillGRSI> FindRow(AllSkillsEnum skill) {
    return Storage::GetGrid<SkillGSI>()->Get(static_cast<std::uint8_t>(skill));
}

}

int SkillData::PlaceOf(AllSkillsEnum skill) {
    using enum AllSkillsEnum;
    // The index is the place: Punches is 0, StrikeDefense 9 and Strength 16.
    constexpr AllSkillsEnum order[] = {Punches,         Elbows,
                                       Knees,           HighKicks,
                                       LowKicks,        Clinchwork,
                                       Takedown,        GroundGrapplingPositions,
                                       Submissions,     StrikeDefense,
                                       KneesDefense,    KickDefense,
                                       TakedownDefense, AdvancedSubmissionDefenseandEscape,
                                       Agility,         Condition,
                                       Strength};
    const auto found = std::ranges::find(order, skill);
    // A skill outside the list, such as Generic, gets -1 and so sorts before Punches.
    return found == std::end(order) ? -1 : static_cast<int>(found - std::begin(order));
}

bool SkillData::IsBaseStat(AllSkillsEnum skill) {
    using enum AllSkillsEnum;
    return skill == Agility || skill == Condition || skill == Strength || skill == Generic;
}

bool SkillData::IsAttackSkill(AllSkillsEnum skill) {
    using enum AllSkillsEnum;
    // The same nine skills open the list in PlaceOf. A new attack belongs in both.
    constexpr AllSkillsEnum attacks[] = {Clinchwork, Punches,   Elbows, GroundGrapplingPositions, Takedown, Submissions,
                                         LowKicks,   HighKicks, Knees};
    return std::ranges::find(attacks, skill) != std::end(attacks);
}

std::int32_t SkillData::MaxTrainableSkillPointsOnThisLevel(std::uint8_t fighterLevel) const {
    return IsBaseStat() ? FighterSkillHelper::GetBaseStatCap(fighterLevel)
                        : FighterSkillHelper::GetFightSkillCap(fighterLevel);
}

std::int32_t SkillData::CurrentCap(std::uint8_t fighterLevel) const {
    const std::int32_t cap = MaxTrainableSkillPointsOnThisLevel(fighterLevel);
    // A custom cap can lower the limit but not raise it. With a level cap of 40, a custom cap of
    // 30 gives 30 and one of 50 gives 40.
    return std::min(cap, CustomMaxCap.value_or(cap));
}

std::string SkillData::GetName() const {
    const auto row = FindRow(Skill);
    return row ? row->ShortName() : "";
}

std::string SkillData::GetDescription() const {
    const auto row = FindRow(Skill);
    return row ? row->Description() : "";
}

const SkillData* GetSkill(const std::vector<SkillData>& skills, AllSkillsEnum skill) {
    // Takes the first match. The result points into the caller's list and is valid only until that
    // list changes or goes away.
    const auto found = std::ranges::find(skills, skill, &SkillData::Skill);
    return found == skills.end() ? nullptr : &*found;
}

}
