#include "shared/tables/CohortOverrideGSI.h"

#include "base/core/Numbers.h"

namespace tolvex {

DESCRIBE(CohortOverrideGRSI) {
    d.Member(0, "Cohort", &CohortOverrideGRSI::Cohort)
        .Member(1, "Type", &CohortOverrideGRSI::Type)
        .Member(2, "OverrideId", &CohortOverrideGRSI::OverrideId)
        .Member(3, "Property", &CohortOverrideGRSI::Property)
        .Member(4, "Value", &CohortOverrideGRSI::Value)
        .Member(5, "StringValue", &CohortOverrideGRSI::StringValue)
        .Member(6, "CountableItems", &CohortOverrideGRSI::CountableItems);
}
GRID(CohortOverrideGSI);

std::int32_t CohortOverrideGRSI::IntValue() const {
    return Numbers::ToInt32(Value + 0.5);
}

std::int32_t CohortOverrideGRSI::TruncatedValue() const {
    return Numbers::ToInt32(Value);
}

}
