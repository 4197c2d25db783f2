#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

#include <map>

namespace tolvex {

// Replaces one column of one row of another table for the players of one cohort.
struct CohortOverrideGRSI : GridRowStorageItem {
    DESCRIBED(CohortOverrideGRSI)

    std::string Cohort;
    std::string Type;       // the table's StorageKeyType
    std::string OverrideId; // the row's key: a number, or the name of an enumeration's value
    std::string Property;   // the column; empty for configuration values
    double Value = 0;
    std::string StringValue;
    ItemIdCounts CountableItems;

    // Rounded to the next whole number; a half goes up.
    std::int32_t IntValue() const;
    std::int32_t TruncatedValue() const;
    float FloatValue() const { return static_cast<float>(Value); }
};

class CohortOverrideGSI : public IntStaticGSI<StorageKeyType::CohortOverride, CohortOverrideGRSI> {};

}
