#pragma once

#include "base/core/ServerDateTime.h"
#include "client/player/MilestoneData.h"
#include "client/player/QuestCategory.h"
#include "client/player/UserQuests.h"

namespace tolvex {

// The tasks of a newcomer's first days. Each day opens by itself, and all of them end together; their star coins open chests.
class DayQuestsChain {
public:
    // From when the event opens to the player until it is over.
    static bool HasValidQuestChain();
    static ServerDateTime EndsAt();

    static std::vector<std::int32_t> GetDayQuestsAllDays();
    static ServerDateTime OpensAt(std::int32_t day);
    static bool IsOpen(std::int32_t day);
    static UserQuests::Quests GetUserDayQuests(std::int32_t day);
    static QuestCategory CategoryOf(const UserQuest& quest);

    // The player has not looked at the day yet, or a reward waits there.
    static bool HasNewActivities(std::int32_t day);
    static void MarkQuestDayAsSeen(std::int32_t day);

    static std::vector<MilestoneData> GetAllMilestones();
    static bool IsClaimable(const MilestoneData& chest);
    static bool IsOpened(const MilestoneData& chest);
    // Tells the player what went wrong.
    static void ClaimMilestone(std::int32_t chest, const Delegate<bool>& done);

    // Whoever keeps the player's quests.
    static void Hold(const UserQuestPointer& quest);
    static void RefreshStorageData(); // when the tests that the player is in change the table
    static void Clear();
};

}
