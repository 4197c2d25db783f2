#pragma once

#include "base/core/DateTime.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// An event is divided into stages of equal length, counted from 0.
class GameEventHelper {
public:
    static std::int32_t GetEventStage(DateTime now, DateTime start, DateTime end, std::int32_t totalStages);
    static DateTime GetEventStageStart(std::int32_t stage, DateTime start, DateTime end, std::int32_t totalStages);
    // Late enough in its stage that the fights end with it.
    static DateTime GetTvtEventFightStart(std::int32_t stage, DateTime start, DateTime end, std::int32_t totalStages);
    // When a period that comes again and again last began.
    static DateTime GetStartDate(DateTime now, DateTime start, TimeSpan period);
    // With which fighters of a weight class join the clubs of the event; none for another class.
    static CurrencyType GetTicketType(std::int32_t weightClass);
};

}
