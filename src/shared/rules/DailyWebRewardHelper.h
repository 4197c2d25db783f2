#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The calendar of daily rewards begins when a player has finished his onboarding; for those who had done so before there
// was a calendar, on the day it came.
class DailyWebRewardHelper {
public:
    static bool IsOldUser(DateTime onboardingEnd);
    // 1 on the first day; nothing before the end of the onboarding.
    static std::optional<std::int32_t> GetCurrentDay(std::optional<DateTime> onboardingEnd, DateTime now);
    // Days begin at the hour at which the calendar did.
    static std::optional<DateTime> GetBeginOfNextDay(std::optional<DateTime> onboardingEnd, DateTime now);
};

}
