#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridStorageItem.h"
#include "shared/enums/ConfigTypes.h"

namespace tolvex {

// The game's tuning. What the first of the player's cohorts with a value of its own says goes before the table; a key
// that has neither reads as 0, false and no text.
class ConfigHelper {
public:
    static float Get(ConfigTypes key, const Cohorts& cohorts = {});
    static bool GetBool(ConfigTypes key, const Cohorts& cohorts = {}) { return Get(key, cohorts) != 0; }
    static std::string GetString(ConfigTypes key, const Cohorts& cohorts = {});
    // Throws when the key's text is no duration.
    static TimeSpan GetTimeSpan(ConfigTypes key, const Cohorts& cohorts = {});
};

}
