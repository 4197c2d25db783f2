#pragma once

#include "shared/data/GridStorageItem.h"

#include <map>
#include <span>

namespace tolvex {

// What follows from the sum of a fighter's skill points.
namespace FighterSkillHelper {

// The points between which a fighter has a level.
struct LevelRange {
    std::int32_t FromSkillPoints = 0;
    std::int32_t ToSkillPoints = 0;

    // "LevelRange(100, 250)"
    std::string ToString() const;
    friend bool operator==(const LevelRange&, const LevelRange&) = default;
};

// By level, the points that complete it.
using LevelCaps = std::map<std::uint8_t, std::int32_t>;

std::uint8_t GetFighterLevel(std::int32_t skillPoints);
std::uint8_t GetFighterLevel(std::int32_t skillPoints, const LevelCaps& levelCaps);
LevelRange GetFighterLevelRange(std::int32_t skillPoints);
// Whether so many more complete the level.
bool WillLevelUp(std::int32_t skillPoints, std::int32_t added);
std::int32_t GetMaxSkillPointsForLevel(std::uint8_t fighterLevel);
// The highest level of the table.
std::uint8_t GetMaxLevel();
bool IsMaxLevel(std::int32_t skillPoints);
// How far a fighter is on his level, and how far it reaches; 0 when there is no next one. The level follows from the most
// points that he ever had, so after a reset he has fewer than it begins with.
std::int32_t GetCurrentSkillpoints(std::int32_t skillPoints, std::uint8_t level, std::int32_t unassigned = 0);
std::int32_t GetSkillpointsThresholdForNextLevel(std::int32_t skillPoints, std::uint8_t level,
                                                 std::int32_t unassigned = 0);
// One by the other, from 0 to 1.
float LevelBarFillValue(std::int32_t skillPoints, std::uint8_t level);
// Of the levels that the fighters have completed, and so one less than each has.
std::uint8_t GetAverageFighterLevel(std::span<const std::int32_t> skillPoints);
// The most that a skill which is no fight skill may reach at a level.
std::int32_t GetBaseStatCap(std::uint8_t fighterLevel, const Cohorts& cohorts = {});
// The same for a fight skill.
std::int32_t GetFightSkillCap(std::uint8_t fighterLevel);
// How much faster stamina comes back while the event for it runs.
float GetStaminaMultiplier(bool gameEventUnlocked);
// What a drink or a purchase gives, with the bonus of the event for it.
std::int32_t GetStaminaRefill(std::int32_t amount, bool gameEventUnlocked);

}

}
