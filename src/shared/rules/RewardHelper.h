#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// Amounts that grow with the player's progress or follow the plan of his cohorts. Fractions are cut off, then only so
// many leading digits are kept; 0 keeps all. No scaled amount has a bonus.
class RewardHelper {
public:
    // How much more the shop's packs give to a player who has come that far.
    static double GetScaledResourcesMultiplyer(std::int64_t campaignTokens, std::int64_t maxGymTier);

    // Cash and prestige by the daily objectives' multipliers of a gym tier, which must exist.
    static ItemIdCounts GetScaledRewards(const ItemIdCounts& reward, int maxGymTier, int scalingRoundDigits);

    static ItemIdCounts GetScaledCurrency(const ItemIdCounts& rewards, const Cohorts& cohorts,
                                          int scalingRoundDigits = 0);

    // What a new player's amount of an item is multiplied by.
    static float GetDefaultStartMultiplier(std::int16_t itemKey, const Cohorts& cohorts);

    // Cash and prestige by factors of double precision, as the shop's packs grow.
    static ItemIdCounts ScalePack(const ItemIdCounts& contents, double cashFactor, double prestigeFactor);

    // A product of single precision. A factor of 1 changes nothing, not even counts that a float cannot hold.
    static std::int32_t Scale(std::int32_t count, float factor, int scalingRoundDigits);
};

}
