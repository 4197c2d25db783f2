#pragma once

#include "shared/enums/Unlocks.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

class QuestHelper {
public:
    // The feature without which nobody can do such a thing.
    static Unlocks FeatureFor(QuestAction action);

    // Newcomers have tasks of their own for their first days. Each day opens one after the other, counted from when the event
    // has opened to the player, and after the last one there is a day more for what is left.
    static bool IsOfTrialEvent(const IDayQuest& quest) {
        return !quest.Series.empty() && quest.Type != QuestType::Story;
    }
    static std::int32_t TrialDayOf(const IDayQuest& quest); // from 1 on
    static std::int32_t TrialDays();
    static constexpr std::int32_t SecondsBeforeTrialDay(std::int32_t day) { return (day - 1) * secondsOfDay; }
    static std::int32_t SecondsOfTrialEvent() { return (TrialDays() + 1) * secondsOfDay; }

private:
    static constexpr std::int32_t secondsOfDay = 86400;
};

}
