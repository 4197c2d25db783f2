#pragma once

#include "base/core/DateTime.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// An event consists of stages of equal length, numbered from 0.
class GameEventHelper {
public:
    static std::int32_t GetEventStage(DateTime now, DateTime start, DateTime end, std::int32_t totalStages);
    static DateTime GetEventStageStart(std::int32_t stage, DateTime start, DateTime end, std::int32_t totalStages);
    // Scheduled so that the fights end together with the stage.
    static DateTime GetTvtEventFightStart(std::int32_t stage, DateTime start, DateTime end, std::int32_t totalStages);
    // The last start of a repeating period.
    static DateTime GetStartDate(DateTime now, DateTime start, TimeSpan period);
    // The ticket that fighters of a weight class need for the event's clubs; None for an unknown class.
    static CurrencyType GetTicketType(std::int32_t weightClass);
};

}
