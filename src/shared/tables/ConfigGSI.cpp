/*
 * Lists the columns of a setting and applies cohort overrides to it.
 */
#include "shared/tables/ConfigGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(ConfigGRSI) {
    MEMBER(0, Value);
    MEMBER(1, StringValue);
}
GRID(ConfigGSI);

void ConfigGRSI::Override(const CohortOverrideGRSI& change) {
    // Both fields are replaced without looking at Property, so an override without a text empties
    // StringValue.
    StringValue = change.StringValue;
    Value = change.FloatValue();
}

}
