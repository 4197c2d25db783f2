/*
 * Derives levels, progress bars, stat limits and stamina bonuses from skill points and tables. The
 * level functions share one map, TableCaps, which holds the points that complete each level;
 * HighestCompleted searches it by points and Begin by level. A fighter's level is one above the
 * highest completed one. Progress takes the level as an argument instead of deriving it, since it
 * can be higher than the current points suggest. The examples below use caps of 100, 250 and 500
 * for levels 1 to 3.
 */
#include "shared/rules/FighterSkillHelper.h"

#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/BaseStatCapsGSI.h"
#include "shared/tables/FighterLevelGSI.h"
#include "shared/tables/GameEventPerksGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

using FighterSkillHelper::LevelCaps;

struct FighterLevels {
    LevelCaps caps;
};

// The skill points that each level requires. If a level has several rows, the highest one counts.
const LevelCaps& TableCaps() {
    // The map is kept with the storage and filled on first use, so later calls skip the table.
    // Callers get a reference to this shared map, not a copy.
    auto& caps = Storage::Implementation()->Derived<FighterLevels>().caps;
    if (caps.empty())
        for (const auto& [key, row] : Storage::GetGrid<FighterLevelGSI>()->Values())
            caps[row->Level] = std::max(caps[row->Level], row->SkillPoints);
    return caps;
}

std::uint8_t HighestCompleted(std::int32_t skillPoints, const LevelCaps& caps) {
    // Searches from the highest level down, so the first cap that the points reach is the answer:
    // 260 points skip 500 and stop at 250, level 2.
    for (auto cap = caps.rbegin(); cap != caps.rend(); ++cap)
        if (cap->second <= skillPoints) return cap->first;
    return 0;
}

// The skill points at which a level begins.
std::int32_t Begin(int level) {
    // A level begins where the previous one is completed: level 3 at 250. Level 1 has no
    // predecessor and begins at 0.
    return level < 2 ? 0 : FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(level - 1));
}

}

std::string FighterSkillHelper::LevelRange::ToString() const {
    return "LevelRange(" + std::to_string(FromSkillPoints) + ", " + std::to_string(ToSkillPoints) + ")";
}

std::uint8_t FighterSkillHelper::GetFighterLevel(std::int32_t skillPoints) {
    return GetFighterLevel(skillPoints, TableCaps());
}

std::uint8_t FighterSkillHelper::GetFighterLevel(std::int32_t skillPoints, const LevelCaps& levelCaps) {
    // With 120 points, level 1 is completed and the fighter is on level 2; below 100 nothing is
    // completed, which gives level 1.
    return static_cast<std::uint8_t>(HighestCompleted(skillPoints, levelCaps) + 1);
}

FighterSkillHelper::LevelRange FighterSkillHelper::GetFighterLevelRange(std::int32_t skillPoints) {
    const std::uint8_t level = GetFighterLevel(skillPoints);
    return {Begin(level), GetMaxSkillPointsForLevel(level)};
}

bool FighterSkillHelper::WillLevelUp(std::int32_t skillPoints, std::int32_t added) {
    return skillPoints + added >= GetFighterLevelRange(skillPoints).ToSkillPoints;
}

std::int32_t FighterSkillHelper::GetMaxSkillPointsForLevel(std::uint8_t fighterLevel) {
    const auto cap = TableCaps().find(fighterLevel);
    // Levels outside the table have a cap of 0, which also makes GetFightSkillCap return 0 for
    // them.
    return cap == TableCaps().end() ? 0 : cap->second;
}

std::uint8_t FighterSkillHelper::GetMaxLevel() {
    return TableCaps().empty() ? 0 : TableCaps().rbegin()->first;
}

bool FighterSkillHelper::IsMaxLevel(std::int32_t skillPoints) {
    // The highest level counts as reached when it begins, not when its own cap is completed: here
    // from 250 points, not 500.
    return Begin(GetMaxLevel()) <= skillPoints;
}

std::int32_t FighterSkillHelper::GetRoomForSkillPoints(std::int32_t skillPoints) {
    return std::max(ConfigHelper::GetInt(ConfigTypes::maximum_total_skills) - skillPoints, 0);
}

std::int32_t FighterSkillHelper::GetCurrentSkillpoints(std::int32_t skillPoints, std::uint8_t level,
                                                       std::int32_t unassigned) {
    const std::int32_t all = skillPoints + unassigned;
    // These cases show the whole sum: level 1 begins at 0 anyway, and the highest level has no
    // further goal to measure against.
    if (level < 2 || IsMaxLevel(all)) return all;
    std::int32_t gained = all - Begin(level);
    // On the highest level, shows the progress of the previous one until the fighter has regained its points.
    if (level >= GetMaxLevel()) gained = all - Begin(GetMaxLevel() - 1);
    // After a reset, 60 points on level 2 would give 60 - 100 = -40, shown as 0. The inner max
    // keeps the upper bound from falling below the lower one, which std::clamp requires.
    return std::clamp(gained, 0, std::max(all, 0));
}

std::int32_t FighterSkillHelper::GetSkillpointsThresholdForNextLevel(std::int32_t skillPoints, std::uint8_t level,
                                                                     std::int32_t unassigned) {
    const int top = GetMaxLevel();
    if (level >= top && IsMaxLevel(skillPoints + unassigned)) return 0;
    // Mirrors the special case in GetCurrentSkillpoints so that both describe the same level: on
    // level 3 with 200 points, the progress is 200 - 100 = 100 and the threshold 250 - 100 = 150.
    const int current = std::min<int>(level, top - 1);
    return Begin(current + 1) - Begin(current);
}

float FighterSkillHelper::LevelBarFillValue(std::int32_t skillPoints, std::uint8_t level) {
    const std::int32_t threshold = GetSkillpointsThresholdForNextLevel(skillPoints, level);
    // A threshold of 0 means there is no next level; the bar is full, and the division below is
    // avoided.
    if (threshold <= 0) return 1;
    return std::clamp(static_cast<float>(GetCurrentSkillpoints(skillPoints, level)) / static_cast<float>(threshold),
                      0.F, 1.F);
}

std::uint8_t FighterSkillHelper::GetAverageFighterLevel(std::span<const std::int32_t> skillPoints) {
    if (skillPoints.empty()) return 0;
    std::size_t sum = 0;
    for (const std::int32_t points : skillPoints)
        sum += HighestCompleted(points, TableCaps());
    // The division drops the fraction: 120 and 260 points complete levels 1 and 2, and 3 / 2 gives
    // 1.
    return static_cast<std::uint8_t>(sum / skillPoints.size());
}

std::int32_t FighterSkillHelper::GetBaseStatCap(std::uint8_t fighterLevel, const Cohorts& cohorts) {
    const auto grid = Storage::GetGrid<BaseStatCapsGSI>(cohorts);
    if (const auto row = grid->Get(fighterLevel)) return row->Points;

    std::int64_t lowestLevel = UINT8_MAX;
    std::int32_t lowest = INT32_MAX;
    std::int32_t highest = 0;
    for (const auto& [level, row] : grid->Values()) {
        lowestLevel = std::min<std::int64_t>(lowestLevel, level);
        lowest = std::min(lowest, row->Points);
        highest = std::max(highest, row->Points);
    }
    // Without a row for the level, a level below the table takes the lowest cap, otherwise the
    // highest applies. With 100 points at level 5 and 200 at level 10, level 3 gets 100 and level
    // 12 gets 200. An empty table gives 0, because highest is then still 0.
    return highest > 0 && fighterLevel < lowestLevel ? lowest : highest;
}

std::int32_t FighterSkillHelper::GetFightSkillCap(std::uint8_t fighterLevel) {
    const double most = Numbers::RoundHalfToEven(ConfigHelper::Get(ConfigTypes::maximum_individual_skills));
    // The stricter of the general limit and the level's cap applies.
    return std::min(Numbers::ToInt32(most), GetMaxSkillPointsForLevel(fighterLevel));
}

float FighterSkillHelper::GetStaminaMultiplier(bool gameEventUnlocked) {
    if (!gameEventUnlocked) return 1;
    return Storage::GetGrid<GameEventPerksGSI>()
        ->GetValueDuring(GameEventType::GymPumpWeekend, GameEventPerksGSI::StaminaFactor)
        .value_or(1);
}

std::int32_t FighterSkillHelper::GetStaminaRefill(std::int32_t amount, bool gameEventUnlocked) {
    const auto percent = gameEventUnlocked
                             ? Storage::GetGrid<GameEventPerksGSI>()->GetValueDuring(
                                   GameEventType::StaminaDrinkWeekend, GameEventPerksGSI::StaminaDrinkPercent)
                             : std::nullopt;
    // The percentage loses its fraction first, then the bonus does: 25 percent of 30 is 750 / 100
    // = 7, so the refill is 37.
    return amount + static_cast<std::int32_t>(percent.value_or(0)) * amount / 100;
}
}
