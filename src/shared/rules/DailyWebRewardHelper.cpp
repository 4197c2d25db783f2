/*
 * Counts reward days of 24 hours from the moment that FirstDay picks: the configured calendar
 * start for players who finished onboarding before it, otherwise the end of their onboarding.
 */
#include "shared/rules/DailyWebRewardHelper.h"

#include "shared/rules/ConfigHelper.h"

namespace tolvex {

namespace {

std::optional<DateTime> CalendarStart() {
    return DateTime::FromText(ConfigHelper::GetString(ConfigTypes::start_date_showing_web_daily_rewards_for_old_users));
}

DateTime FirstDay(DateTime onboardingEnd) {
    // The dereference relies on IsOldUser being true only if the calendar start exists.
    return DailyWebRewardHelper::IsOldUser(onboardingEnd) ? *CalendarStart() : onboardingEnd;
}

}

bool DailyWebRewardHelper::IsOldUser(DateTime onboardingEnd) {
    const auto start = CalendarStart();
    return start && onboardingEnd < *start;
}

std::optional<std::int32_t> DailyWebRewardHelper::GetCurrentDay(std::optional<DateTime> onboardingEnd, DateTime now) {
    if (!onboardingEnd) return std::nullopt;
    return (now - FirstDay(*onboardingEnd)).Days() + 1;
}

std::optional<DateTime> DailyWebRewardHelper::GetBeginOfNextDay(std::optional<DateTime> onboardingEnd, DateTime now) {
    const auto day = GetCurrentDay(onboardingEnd, now);
    if (!day) return std::nullopt;
    // Day N ends N * 24 hours after the first moment: 47 hours in, it is day 2, and day 3 begins
    // at 48 hours.
    return FirstDay(*onboardingEnd) + TimeSpan::FromDays(*day);
}

}
