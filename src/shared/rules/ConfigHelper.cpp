/*
 * Looks up settings in two layers: a cohort's override wins, otherwise the general table answers.
 * Get and GetString both ask FindOverride first. The other getters convert the result of one of
 * these two, so overrides reach them as well.
 */
#include "shared/rules/ConfigHelper.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/TimeSpanHelper.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/ConfigGSI.h"

namespace tolvex {

namespace {

RowPointer<CohortOverrideGRSI> FindOverride(ConfigTypes key, const Cohorts& cohorts) {
    // Without cohorts no override can apply, and the callers fall through to the general table.
    if (cohorts.empty()) return nullptr;
    return Storage::GetGrid<CohortOverrideGSI>()->Get(cohorts, StorageKeyType::Configs, Enumeration::Name(key), "");
}

}

float ConfigHelper::Get(ConfigTypes key, const Cohorts& cohorts) {
    if (const auto change = FindOverride(key, cohorts)) return change->FloatValue();
    const auto row = Storage::GetGrid<ConfigGSI>()->Get(key);
    return row ? row->Value : 0;
}

std::int32_t ConfigHelper::GetInt(ConfigTypes key, const Cohorts& cohorts) {
    return Numbers::ToInt32(Get(key, cohorts));
}

std::string ConfigHelper::GetString(ConfigTypes key, const Cohorts& cohorts) {
    if (const auto change = FindOverride(key, cohorts)) return change->StringValue;
    const auto row = Storage::GetGrid<ConfigGSI>()->Get(key);
    return row ? row->StringValue : std::string();
}

TimeSpan ConfigHelper::GetTimeSpan(ConfigTypes key, const Cohorts& cohorts) {
    const std::string text = GetString(key, cohorts);
    // Unknown keys also arrive here as an empty text. The error names the key, which Parse doesn't
    // receive.
    if (text.empty()) throw FormatError("The configuration has no duration " + Enumeration::Name(key) + ".");
    return TimeSpanHelper::Parse(text);
}

}
