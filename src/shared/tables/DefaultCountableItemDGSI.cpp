/*
 * Computes how much of an item a new player starts with: the row's Count, which a cohort override
 * may replace, times the start multiplier for the item and cohorts, rounded to the configured
 * digits.
 */
#include "shared/tables/DefaultCountableItemDGSI.h"

#include "shared/rules/ConfigHelper.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(DefaultCountableItemGRSI) {
    MEMBER(0, Count);
}
GRID(DefaultCountableItemDGSI);

void DefaultCountableItemGRSI::Override(const CohortOverrideGRSI& change) {
    // Fractions are cut off and not rounded, so an override of 99.9 gives 99.
    if (change.Property == "Count") Count = change.TruncatedValue();
}

std::int32_t DefaultCountableItemDGSI::GetDefaultCountableItem(std::int16_t itemId, const Cohorts& cohorts) const {
    const auto row = Get(itemId);
    const int digits = ConfigHelper::GetInt(ConfigTypes::iap_scaling_round_digits);
    // An item without a row starts at 0.
    return row ? RewardHelper::Scale(row->Count, RewardHelper::GetDefaultStartMultiplier(itemId, cohorts), digits) : 0;
}

}
