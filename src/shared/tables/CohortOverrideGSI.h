#pragma once

#include "base/core/Text.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

#include <map>

namespace tolvex {

// Overrides one column of one table row for the players of one cohort.
struct CohortOverrideGRSI : GridRowStorageItem {
    DESCRIBED(CohortOverrideGRSI)

    std::string Cohort;
    std::string Type;       // the table's StorageKeyType
    std::string OverrideId; // the row's key: a number, or the name of an enumeration value
    std::string Property;   // the column; empty for configuration values
    double Value = 0;
    std::string StringValue;
    ItemIdCounts CountableItems;

    // Rounded to the nearest integer; halves are rounded up.
    std::int32_t IntValue() const;
    std::int32_t TruncatedValue() const;
    float FloatValue() const { return static_cast<float>(Value); }

    // Parses the text as another type, or as a list separated by commas. Throws when the text is invalid.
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

// The lookups use the row's key and the column as texts. The player's first cohort that has a value decides.
class CohortOverrideGSI : public IntStaticGSI<StorageKeyType::CohortOverride, CohortOverrideGRSI> {
public:
    template<class T>
    using ByName = std::map<std::string, T, std::less<>>;
    // By cohort, table, row and column. If two overrides change the same column, the first one counts.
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
    // True only for a value of exactly 1.
    bool GetFlag(const Cohorts& cohorts, StorageKeyType table, std::string_view id, std::string_view property) const;
    // The list of numbers from the first override of the row, for any column. Throws when a number is invalid.
    std::vector<std::int32_t> GetUnlocksFromStringValue(const Cohorts& cohorts, StorageKeyType table,
                                                        std::string_view id,
                                                        const std::vector<std::int32_t>& fallback) const;

private:
    mutable Cache cache;
};

}
