#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridStorageItem.h"
#include "shared/enums/ConfigTypes.h"

#include <cstdint>
#include <string>

namespace tolvex {

// The game's configuration. The value of the player's first cohort that has one overrides the table; unknown keys
// return 0, false or an empty text.
class ConfigHelper {
public:
    static float Get(ConfigTypes key, const Cohorts& cohorts = {});
    // Rounded toward zero.
    static std::int32_t GetInt(ConfigTypes key, const Cohorts& cohorts = {});
    static bool GetBool(ConfigTypes key, const Cohorts& cohorts = {}) { return Get(key, cohorts) != 0; }
    static std::string GetString(ConfigTypes key, const Cohorts& cohorts = {});
    // Throws when the text is not a duration.
    static TimeSpan GetTimeSpan(ConfigTypes key, const Cohorts& cohorts = {});
};

}
