/*
 * Converts between times and the stages of an event, and schedules team fights, repeating periods
 * and tickets. StageSeconds supplies the stage length to both GetEventStage and
 * GetEventStageStart, so the two directions agree. The fight schedule counts back from the start
 * of the following stage.
 */
#include "shared/rules/GameEventHelper.h"

#include "base/core/Numbers.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

double StageSeconds(DateTime start, DateTime end, std::int32_t totalStages) {
    // At least one stage is assumed, which avoids a division by zero.
    return (end - start).TotalSeconds() / std::max(totalStages, 1);
}

}

std::int32_t GameEventHelper::GetEventStage(DateTime now, DateTime start, DateTime end, std::int32_t totalStages) {
    const double seconds = StageSeconds(start, end, totalStages);
    // An event that ends at or before its start has no usable stage length.
    if (seconds <= 0) return 0;
    // Ten hours in 5 stages make 2 hours each, so 5 hours in, floor(2.5) gives stage 2. The result
    // isn't limited to the event: it is negative before the start and can reach totalStages after
    // the end.
    const auto stage = Numbers::Saturate<std::int32_t>(std::floor((now - start).TotalSeconds() / seconds));
    // Rounding may give the previous stage when a new one begins exactly now.
    return now >= GetEventStageStart(stage + 1, start, end, totalStages) ? stage + 1 : stage;
}

DateTime GameEventHelper::GetEventStageStart(std::int32_t stage, DateTime start, DateTime end,
                                             std::int32_t totalStages) {
    return start + TimeSpan::FromSeconds(stage * StageSeconds(start, end, totalStages));
}

DateTime GameEventHelper::GetTvtEventFightStart(std::int32_t stage, DateTime start, DateTime end,
                                                std::int32_t totalStages) {
    constexpr int fightsOfAMatch = 8;
    const int rounds = ConfigHelper::GetInt(ConfigTypes::tvt_fight_rounds);
    const float fighting = ConfigHelper::Get(ConfigTypes::tvt_fight_duration) * static_cast<float>(rounds);
    const float pause = ConfigHelper::Get(ConfigTypes::tvt_delay_between_fights);
    const DateTime stageStart = GetEventStageStart(stage, start, end, totalStages);
    // Three rounds of 60 seconds and a pause of 20 take 200 seconds per fight, so 8 fights start
    // 1600 seconds before the next stage.
    const DateTime fightStart = GetEventStageStart(stage + 1, start, end, totalStages) -
                                TimeSpan::FromSeconds((fighting + pause) * fightsOfAMatch);
    // If the stage is too short for all fights, they start one second into it, so the result is
    // later than the stage's start either way.
    return fightStart > stageStart ? fightStart : stageStart + TimeSpan::FromSeconds(1);
}

DateTime GameEventHelper::GetStartDate(DateTime now, DateTime start, TimeSpan period) {
    if (period.Ticks <= 0) return now;
    // Dividing first drops the unfinished period: 17 days after the start, a period of 7 days
    // gives the start plus 14 days.
    return start + TimeSpan{(now - start).Ticks / period.Ticks * period.Ticks};
}

CurrencyType GameEventHelper::GetTicketType(std::int32_t weightClass) {
    const auto& tickets = WeightClassGSIExt::TicketWeightMap();
    const auto ticket = tickets.find(static_cast<std::uint8_t>(weightClass));
    return ticket == tickets.end() ? CurrencyType::None : ticket->second;
}

}
