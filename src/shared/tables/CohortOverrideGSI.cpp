/*
 * Finds the value that replaces a table column for a player's cohorts. The rows are indexed once
 * by cohort, table, row key and column, and Get walks that index for one cohort after another. The
 * typed getters build on Get and add a fallback for when nothing matches.
 * GetUnlocksFromStringValue is the exception: it has no column to look for, so it searches the
 * rows directly.
 */
#include "shared/tables/CohortOverrideGSI.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "base/core/ValueText.h"

namespace tolvex {

DESCRIBE(CohortOverrideGRSI) {
    MEMBER(0, Cohort);
    MEMBER(1, Type);
    MEMBER(2, OverrideId);
    MEMBER(3, Property);
    MEMBER(4, Value);
    MEMBER(5, StringValue);
    MEMBER(6, CountableItems);
}
GRID(CohortOverrideGSI);

std::int32_t CohortOverrideGRSI::IntValue() const {
    // Adding a half before the conversion does the rounding: 2.4 becomes 2.9 and gives 2, while
    // 2.5 becomes 3.0 and gives 3.
    return Numbers::ToInt32(Value + 0.5);
}

std::int32_t CohortOverrideGRSI::TruncatedValue() const {
    return Numbers::ToInt32(Value);
}

void CohortOverrideGRSI::ReadPart(const tolvex::Type& type, void* value, std::string_view part) const {
    // For a list, part is a single element, but the message quotes the whole StringValue, so the
    // faulty element has to be found by eye.
    if (!ReadText(type, value, part))
        throw FormatError("The override of " + Property + " in " + Type + " " + OverrideId +
                          " has an invalid value: " + StringValue);
}

const CohortOverrideGSI::Cache& CohortOverrideGSI::GetCache() const {
    // Being empty marks the index as not built yet. A table without rows is simply walked again,
    // which costs nothing.
    if (!cache.empty()) return cache;
    // The index holds raw pointers, so it must not outlive the rows. Since emplace never replaces
    // an entry, the first row for a column stays.
    for (const auto& [key, row] : Values())
        cache[row->Cohort][row->Type][row->OverrideId].emplace(row->Property, row.get());
    return cache;
}

RowPointer<CohortOverrideGRSI> CohortOverrideGSI::Get(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                                      std::string_view property) const {
    // Goes down one level of the index. A null level gives null again, so the calls can be nested
    // without a check after each one.
    const auto find = [](const auto* level, std::string_view name) {
        const auto found = level ? level->find(name) : decltype(level->find(name)){};
        return level && found != level->end() ? &found->second : nullptr;
    };
    for (const std::string& cohort : cohorts) {
        const auto* const rows = find(find(&GetCache(), cohort), Enumeration::Name(table));
        // The last level stores pointers, so row points to a pointer and needs the extra
        // dereference. A cohort that lacks this column is passed over and the next one is tried.
        if (const auto* const row = find(find(rows, id), property)) return {Life(), *row};
    }
    return nullptr;
}

double CohortOverrideGSI::GetMultiplier(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                        std::string_view property) const {
    // Without an override the factor is 1, which leaves a product unchanged.
    return GetValue(cohorts, table, id, 1, property);
}

double CohortOverrideGSI::GetValue(const Cohorts& cohorts, StorageKeyType table, std::string_view id, double fallback,
                                   std::string_view property) const {
    const auto row = Get(cohorts, table, id, property);
    // A matching row counts even if its Value is 0, unlike the text and item getters, which treat
    // an empty entry as no override.
    return row ? row->Value : fallback;
}

std::string CohortOverrideGSI::GetStringValue(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                              std::string_view fallback, std::string_view property) const {
    const auto row = Get(cohorts, table, id, property);
    // An empty text in the deciding row leads straight to the fallback; later cohorts aren't
    // asked.
    return row && !row->StringValue.empty() ? row->StringValue : std::string(fallback);
}

ItemIdCounts CohortOverrideGSI::GetItems(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                         const ItemIdCounts& fallback, std::string_view property) const {
    const auto row = Get(cohorts, table, id, property);
    return row && !row->CountableItems.empty() ? row->CountableItems : fallback;
}

bool CohortOverrideGSI::GetFlag(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                std::string_view property) const {
    // The fallback 0 makes a missing override false.
    return GetValue(cohorts, table, id, 0, property) == 1;
}

std::vector<std::int32_t>
CohortOverrideGSI::GetUnlocksFromStringValue(const Cohorts& cohorts, StorageKeyType table, std::string_view id,
                                             const std::vector<std::int32_t>& fallback) const {
    const std::string type = Enumeration::Name(table);
    // Only the first matching row of a cohort is looked at. If its text is empty, the search goes
    // on with the next cohort, unlike in GetStringValue.
    for (const std::string& cohort : cohorts) {
        const auto row = First([&](const CohortOverrideGRSI& candidate) {
            return candidate.Cohort == cohort && candidate.Type == type && candidate.OverrideId == id;
        });
        if (row && !row->StringValue.empty()) return row->ReadList<std::int32_t>();
    }
    return fallback;
}

}
