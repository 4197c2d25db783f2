/*
 * Splits a number of seconds into units from weeks down to seconds and joins the localized parts
 * with spaces.
 */
#include "client/player/Util.h"

#include "base/core/Texts.h"
#include "client/language/GlobalizationServiceFormatter.h"

#include <array>

namespace tolvex {

std::string Util::IntToTimeString(std::int32_t _seconds, std::int32_t _length, bool includeSeconds, bool includeMinutes,
                                  bool includeHours, bool includeDays, bool includeWeeks) {
    struct Unit {
        const char* term;
        std::int32_t length;
        bool isIncluded;
        bool passesRestOn; // what does not fit into it goes to the smaller ones
    };
    constexpr std::int32_t day = 86400;
    const std::array units{
        Unit{"Game/Common/weeks", 7 * day, includeDays && includeWeeks, includeDays && includeWeeks},
        Unit{"Game/Common/days", day, includeDays, includeDays},
        Unit{"Game/Common/hours", 3600, includeHours, true},
        Unit{"Game/Common/minutes", 60, includeMinutes, true},
        Unit{"Game/Common/seconds", 1, includeSeconds, true},
    };
    const auto part = [](std::int32_t amount, const char* term) {
        return GlobalizationServiceFormatter::NumberToString(amount) + Texts::Get(term);
    };

    std::string text;
    std::int32_t left = _seconds;
    std::int32_t written = 0;
    for (const Unit& unit : units) {
        const std::int32_t amount = left / unit.length;
        // An excluded day or week leaves its time to the smaller units: 90000 seconds are 1 day
        // and 1 hour, or 25 hours without days.
        if (unit.passesRestOn) left %= unit.length;
        // Skipped units don't count towards `_length`: 86460 seconds with a length of 2 give 1 day
        // and 1 minute.
        if (amount <= 0 || !unit.isIncluded || written >= _length) continue;
        text += (written++ > 0 ? " " : "") + part(amount, unit.term);
    }
    // Zero, negative values and times with no included unit are written as plain seconds, even if
    // seconds are excluded.
    return written > 0 ? text : part(_seconds, "Game/Common/seconds");
}

}
