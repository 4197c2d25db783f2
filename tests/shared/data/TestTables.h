/*
 * Declares small tables for the tests, one for each way a table can know its rows: a row count, a
 * stored list of keys, or the members of an enumeration. The rows carry simple numbers so that
 * tests can recognize them.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

// Test tables with ids that the game doesn't use.
struct GymRow : GridRowStorageItem {
    DESCRIBED(GymRow)

    std::string LocKey;
    std::int16_t OrderNumber = 0;
    std::uint8_t Tier = 0;
    ItemIdCounts Price;
    std::int16_t CostPerMemberForGain = 0;
    std::int32_t PersonnelLimit = 0;
    std::int16_t SpaceLimit = 0;
    std::int32_t GenerativeFloorspace = 0;

    // Changes the named property only and ignores other names. Reading Tier fails if the change
    // holds no fitting number.
    void Override(const CohortOverrideGRSI& change) {
        if (change.Property == "Price") Price = change.CountableItems;
        if (change.Property == "Tier") Tier = change.Read<std::uint8_t>();
    }
};
class GymTable : public ByteStaticGSI<StorageKeyType{201}, GymRow> {};

struct NumberRow : GridRowStorageItem {
    DESCRIBED(NumberRow)

    std::int32_t Number = 0;
};
// The table is described like a row because its own record holds Extra behind the list of keys.
class ListedTable : public DynamicGSI<StorageKeyType{202}, std::int16_t, NumberRow> {
public:
    DESCRIBED(ListedTable)

    std::int32_t Extra = 0;
};

// Red stands before Blue although its number is higher, so a test can tell the order by number
// from the order of declaration.
ENUMERATION(Corner, std::int32_t, Unknown = 0, Red = 3, Blue = 1);
class CornerTable : public EnumKeyGSI<StorageKeyType{203}, Corner, NumberRow> {};

}
