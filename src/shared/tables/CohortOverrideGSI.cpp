#include "shared/tables/CohortOverrideGSI.h"

#include <cmath>

namespace tolvex {

namespace {

std::int32_t Truncate(double value) {
    if (std::isnan(value) || std::abs(value) >= 2147483648.0) return INT32_MIN;
    return static_cast<std::int32_t>(value);
}

}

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
    return Truncate(Value + 0.5);
}

std::int32_t CohortOverrideGRSI::TruncatedValue() const {
    return Truncate(Value);
}

}
