#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The calendar of daily rewards starts when the player completes the tutorial, or on the calendar's release date if
// that was later.
class DailyWebRewardHelper {
public:
    static bool IsOldUser(DateTime onboardingEnd);
    // 1 on the first day; empty before the end of the tutorial.
    static std::optional<std::int32_t> GetCurrentDay(std::optional<DateTime> onboardingEnd, DateTime now);
    // Each day begins at the time of day at which the player's calendar started.
    static std::optional<DateTime> GetBeginOfNextDay(std::optional<DateTime> onboardingEnd, DateTime now);
};

}
