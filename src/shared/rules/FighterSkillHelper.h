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
std::int32_t GetMaxSkillPointsForLevel(std::uint8_t fighterLevel);
// Of the levels that the fighters have completed, and so one less than each has.
std::uint8_t GetAverageFighterLevel(std::span<const std::int32_t> skillPoints);
// The most that a skill which is no fight skill may reach at a level.
std::int32_t GetBaseStatCap(std::uint8_t fighterLevel, const Cohorts& cohorts = {});
// How much faster stamina comes back while the event for it runs.
float GetStaminaMultiplier(bool gameEventUnlocked);

}

}
