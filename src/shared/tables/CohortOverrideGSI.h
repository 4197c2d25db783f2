#pragma once

#include "base/core/Text.h"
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

    // The text read as another type, or as several of it between commas. Throws when something else stands there.
    template<class T>
    T Read() const {
        T value{};
        ReadPart(TypeOf<T>, &value, StringValue);
        return value;
    }
    template<class T>
    std::vector<T> ReadList() const {
        std::vector<T> values;
        for (const std::string_view part : Text::Split(StringValue, ','))
            ReadPart(TypeOf<T>, &values.emplace_back(), part);
        return values;
    }

private:
    void ReadPart(const tolvex::Type& type, void* value, std::string_view part) const;
};

// Its lookups take the row's key and the column as texts. The first of the player's cohorts with a value decides.
class CohortOverrideGSI : public IntStaticGSI<StorageKeyType::CohortOverride, CohortOverrideGRSI> {
public:
    template<class T>
    using ByName = std::map<std::string, T, std::less<>>;
    // By cohort, table, row and column. Of two overrides for the same column the first one stays.
    using Cache = ByName<ByName<ByName<ByName<const CohortOverrideGRSI*>>>>;
    const Cache& GetCache() const;

    using KeyedGSI::Get;
    RowPointer<CohortOverrideGRSI> Get(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                       std::string_view property) const;
    double GetMultiplier(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                         std::string_view property) const;
    double GetValue(const Cohorts& cohorts, StorageKeyType table, std::string_view id, double fallback,
                    std::string_view property) const;
    std::string GetStringValue(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                               std::string_view fallback, std::string_view property) const;
    ItemIdCounts GetItems(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                          const ItemIdCounts& fallback, std::string_view property) const;
    // Only a value of exactly 1 means yes.
    bool GetFlag(const Cohorts& cohorts, StorageKeyType table, std::string_view id, std::string_view property) const;
    // The numbers that the first override of the row lists, whichever column it names. Throws when one is malformed.
    std::vector<std::int32_t> GetUnlocksFromStringValue(const Cohorts& cohorts, StorageKeyType table,
                                                        std::string_view id,
                                                        const std::vector<std::int32_t>& fallback) const;

private:
    mutable Cache cache;
};

}
