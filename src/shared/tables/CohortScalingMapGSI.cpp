#include "shared/tables/CohortScalingMapGSI.h"

namespace tolvex {

DESCRIBE(CohortScalingMapGRSI) {
    d.Member(0, "CurrencyScalingPlan", &CohortScalingMapGRSI::CurrencyScalingPlan)
        .Member(1, "Cohort", &CohortScalingMapGRSI::Cohort);
}
GRID(CohortScalingMapGSI);

}
