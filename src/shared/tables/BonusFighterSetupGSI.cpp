/*
 * Describes the fighters of offers and lets a cohort override change their appearance.
 */
#include "shared/tables/BonusFighterSetupGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/DistinctNumbers.h"

namespace tolvex {

DESCRIBE(BonusFighterSetupGRSI) {
    MEMBER(0, SkillPoints);
    MEMBER(1, Assets);
    MEMBER(2, BaseStatPoints);
}
GRID(BonusFighterSetupGSI);

void BonusFighterSetupGRSI::Override(const CohortOverrideGRSI& change) {
    // Replaces the whole list; the point values can't be overridden.
    if (change.Property == "Assets") Assets = DistinctNumbers(change.StringValue, NoNumbers::Refused);
}

}
