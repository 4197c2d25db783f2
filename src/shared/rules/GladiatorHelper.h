#pragma once

#include "shared/data/ItemIdCount.h"
#include "shared/enums/GladiatorUpgradeType.h"

namespace tolvex {

// What client and server agree on for gladiators.
namespace GladiatorHelper {

// What an upgrade costs in serum, and how many points it gives. `id` is a skill, a rarity or a mental ability; for one that
// has no price nothing and 0.
ItemIdCounts GetUpgradeCost(GladiatorUpgradeType type, std::int32_t id);
std::int32_t GetUpgradePoints(GladiatorUpgradeType type, std::int32_t id);

// The most points that a skill can have; a gladiator need not reach a level for them.
std::int32_t GetSkillCap(std::uint8_t skill);

// All times are in seconds since 2000. When the fights of a day come back.
std::int32_t GetNextFightsReset(std::int32_t now);
// When the season begins that one can sign up for, which is the running one while it is on.
std::int32_t GetSeasonStart(std::int32_t now);

ItemIdCounts WithoutSerum(ItemIdCounts rewards);
// What was won before the running season began has no serum for it.
ItemIdCounts WithoutOldSerum(ItemIdCounts rewards, std::int32_t won, std::int32_t now);

// When the store has new goods: with each season.
std::int32_t GetStoreCycleEnd(std::int32_t now);

}

}
