#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// Amounts that depend on the player's progress or cohorts. Results are rounded down and keep only the given number of
// leading digits; 0 keeps all. Scaled amounts have no bonus.
class RewardHelper {
public:
    // The factor for shop packs at this progress.
    static double GetScaledResourcesMultiplyer(std::int64_t campaignTokens, std::int64_t maxGymTier);

    // Multiplies cash and prestige by the factors of a gym tier for daily objectives. The tier must exist.
    static ItemIdCounts GetScaledRewards(const ItemIdCounts& reward, int maxGymTier, int scalingRoundDigits);

    static ItemIdCounts GetScaledCurrency(const ItemIdCounts& rewards, const Cohorts& cohorts,
                                          int scalingRoundDigits = 0);

    // The factor for a new player's initial amount of an item.
    static float GetDefaultStartMultiplier(std::int16_t itemKey, const Cohorts& cohorts);

    // Multiplies cash and prestige in double precision, as for shop packs.
    static ItemIdCounts ScalePack(const ItemIdCounts& contents, double cashFactor, double prestigeFactor);

    // Multiplies in single precision. A factor of 1 changes nothing, not even counts that a float can't represent.
    static std::int32_t Scale(std::int32_t count, float factor, int scalingRoundDigits);
};

}
