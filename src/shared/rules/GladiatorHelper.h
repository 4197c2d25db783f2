#pragma once

#include "shared/data/ItemIdCount.h"
#include "shared/enums/GladiatorUpgradeType.h"

namespace tolvex {

// Rules for gladiators that client and server share.
namespace GladiatorHelper {

// The price of an upgrade in serum, and the points that it gives. `id` is a skill, a rarity or a mental ability;
// returns nothing and 0 for an unknown one.
ItemIdCounts GetUpgradeCost(GladiatorUpgradeType type, std::int32_t id);
std::int32_t GetUpgradePoints(GladiatorUpgradeType type, std::int32_t id);

// The maximum of a skill. For gladiators, it doesn't depend on the level.
std::int32_t GetSkillCap(std::uint8_t skill);

// All times are in seconds since 2000. This is the next reset of the daily fights.
std::int32_t GetNextFightsReset(std::int32_t now);
// The start of the current season, or else of the next one.
std::int32_t GetSeasonStart(std::int32_t now);

ItemIdCounts WithoutSerum(ItemIdCounts rewards);
// Removes serum from rewards that were won before the current season.
ItemIdCounts WithoutOldSerum(ItemIdCounts rewards, std::int32_t won, std::int32_t now);

// When the store gets new items; this happens with each season.
std::int32_t GetStoreCycleEnd(std::int32_t now);

}

}
