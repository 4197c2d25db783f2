#include "shared/tables/BonusFighterSetupGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/DistinctNumbers.h"

namespace tolvex {

DESCRIBE(BonusFighterSetupGRSI) {
    d.Member(0, "SkillPoints", &BonusFighterSetupGRSI::SkillPoints)
        .Member(1, "Assets", &BonusFighterSetupGRSI::Assets)
        .Member(2, "BaseStatPoints", &BonusFighterSetupGRSI::BaseStatPoints);
}
GRID(BonusFighterSetupGSI);

void BonusFighterSetupGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Assets") Assets = DistinctNumbers(change.StringValue, NoNumbers::Refused);
}

}
