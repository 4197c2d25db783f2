/*
 * Lists the two columns that tie a cohort to its plan.
 */
#include "shared/tables/CohortScalingMapGSI.h"

namespace tolvex {

DESCRIBE(CohortScalingMapGRSI) {
    MEMBER(0, CurrencyScalingPlan);
    MEMBER(1, Cohort);
}
GRID(CohortScalingMapGSI);

}
