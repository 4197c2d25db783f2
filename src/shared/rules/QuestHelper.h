#pragma once

#include "base/core/Seconds.h"
#include "shared/enums/Unlocks.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

class QuestHelper {
public:
    // The feature that the player must unlock first.
    static Unlocks FeatureFor(QuestAction action);
    // The level for an action that counts fighters of one level; 0 for all others.
    static std::int32_t LevelFor(QuestAction action);

    // The newcomer event has its own tasks. The days open one by one, counted from when the player unlocked the event;
    // one extra day after the last one remains for unfinished tasks.
    static bool IsOfTrialEvent(const IDayQuest& quest) {
        return !quest.Series.empty() && quest.Type != QuestType::Story;
    }
    static std::int32_t TrialDayOf(const IDayQuest& quest); // starts at 1
    static std::int32_t TrialDays();
    static constexpr std::int32_t SecondsBeforeTrialDay(std::int32_t number) { return (number - 1) * day; }
    static std::int32_t SecondsOfTrialEvent() { return (TrialDays() + 1) * day; }
};

}
