#pragma once

#include "shared/data/GridStorageItem.h"

#include <map>
#include <span>

namespace tolvex {

// Values that depend on the sum of a fighter's skill points.
namespace FighterSkillHelper {

// The range of skill points for a level.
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
// Whether the added points complete the level.
bool WillLevelUp(std::int32_t skillPoints, std::int32_t added);
std::int32_t GetMaxSkillPointsForLevel(std::uint8_t fighterLevel);
// The highest level of the table.
std::uint8_t GetMaxLevel();
bool IsMaxLevel(std::int32_t skillPoints);
// How many more points a fighter with these can get.
std::int32_t GetRoomForSkillPoints(std::int32_t skillPoints);
// A fighter's progress in the level, and the points that the level needs; 0 when there is no next level. The level
// depends on the highest sum of points so far, so after a reset the fighter may have fewer points than the level's
// start.
std::int32_t GetCurrentSkillpoints(std::int32_t skillPoints, std::uint8_t level, std::int32_t unassigned = 0);
std::int32_t GetSkillpointsThresholdForNextLevel(std::int32_t skillPoints, std::uint8_t level,
                                                 std::int32_t unassigned = 0);
// The progress as a fraction, from 0 to 1.
float LevelBarFillValue(std::int32_t skillPoints, std::uint8_t level);
// The average of the completed levels, so it is one lower than the average level.
std::uint8_t GetAverageFighterLevel(std::span<const std::int32_t> skillPoints);
// The limit of a base stat at a level.
std::int32_t GetBaseStatCap(std::uint8_t fighterLevel, const Cohorts& cohorts = {});
// The limit of a fight skill at a level.
std::int32_t GetFightSkillCap(std::uint8_t fighterLevel);
// How much faster stamina recovers during its event.
float GetStaminaMultiplier(bool gameEventUnlocked);
// The stamina from a drink or a purchase, including the bonus of its event.
std::int32_t GetStaminaRefill(std::int32_t amount, bool gameEventUnlocked);

}

}
