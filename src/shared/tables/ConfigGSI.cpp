#include "shared/tables/ConfigGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(ConfigGRSI) {
    d.Member(0, "Value", &ConfigGRSI::Value).Member(1, "StringValue", &ConfigGRSI::StringValue);
}
GRID(ConfigGSI);

void ConfigGRSI::Override(const CohortOverrideGRSI& change) {
    StringValue = change.StringValue;
    Value = change.FloatValue();
}

}
