/*
 * Describes the rows of equipment tiers, lets a cohort override replace an upgrade's time and
 * price, and prices the rest of a running upgrade from these two values.
 */
#include "shared/tables/EquipmentTierGSI.h"

#include "base/core/Numbers.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(EquipmentTierGRSI) {
    MEMBER(0, Tier);
    MEMBER(1, TrainingTimeSeconds);
    MEMBER(2, MaxSkillPoints);
    MEMBER(3, SkillBonus);
    MEMBER(4, UpgradeTimeSeconds);
    MEMBER(5, UpgradeCost);
    MEMBER(6, Cash);
    MEMBER(7, FocusPoints);
    MEMBER(8, RerollTokens);
    MEMBER(9, CommonDisciplinePoints);
    MEMBER(10, EpicDisciplinePoints);
    MEMBER(11, LegendaryDisciplinePoints);
}
GRID(EquipmentTierGSI);

void EquipmentTierGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "UpgradeTimeSeconds") UpgradeTimeSeconds = change.TruncatedValue();
    if (change.Property == "UpgradeCost") UpgradeCost = change.TruncatedValue();
}

std::int32_t EquipmentTierGRSI::GetUpgradeCost(TimeSpan timeRemaining) const {
    // The second check also keeps the division below from dividing by 0.
    if (timeRemaining.Ticks <= 0 || UpgradeTimeSeconds < 1) return 0;
    // At 100 for 3600 seconds, 1800 remaining seconds cost 50 and a single second costs 1.
    const double cost = timeRemaining.TotalSeconds() / UpgradeTimeSeconds * UpgradeCost;
    // Narrowing to float before rounding up drops tiny excesses of the double, so 50.0000000001
    // costs 50 and not 51.
    return Numbers::Saturate<std::int32_t>(std::ceil(static_cast<float>(cost)));
}

}
