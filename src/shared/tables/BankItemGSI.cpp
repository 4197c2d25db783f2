/*
 * Scales the contents of a currency pack with the cash and prestige multipliers that the gym tier
 * also uses for daily objectives.
 */
#include "shared/tables/BankItemGSI.h"

#include "base/core/Errors.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/GymTierGSI.h"

namespace tolvex {

DESCRIBE(BankItemGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, IsActive);
    MEMBER(2, Resources);
    MEMBER(3, Price);
}
GRID(BankItemGSI);

ItemIdCounts BankItemGRSI::GetScaledResources(int maxGymTier) const {
    // Tier keys have 8 bits, so the number must be between 0 and 255.
    const auto tier = GetGrid<GymTierGSI>()->Get(static_cast<std::uint8_t>(maxGymTier));
    if (!tier) throw ArgumentError("maxGymTier", "There is no gym tier " + std::to_string(maxGymTier) + ".");
    return RewardHelper::ScalePack(Resources, tier->DailyObjectivesCashMultiplier,
                                   tier->DailyObjectivesPrestigeMultiplier);
}

}
