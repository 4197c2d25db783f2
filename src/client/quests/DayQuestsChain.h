#pragma once

#include "base/core/Completion.h"
#include "base/core/ServerDateTime.h"
#include "client/player/MilestoneData.h"
#include "client/player/QuestCategory.h"
#include "client/player/UserQuests.h"

namespace tolvex {

// The tasks of a newcomer's first days. Each day opens automatically, and all end together; their star coins open
// chests.
class DayQuestsChain {
public:
    // True from when the event opens for the player until it ends.
    static bool HasValidQuestChain();
    static ServerDateTime EndsAt();

    static std::vector<std::int32_t> GetDayQuestsAllDays();
    static ServerDateTime OpensAt(std::int32_t day);
    static bool IsOpen(std::int32_t day);
    static UserQuests::Quests GetUserDayQuests(std::int32_t day);
    static QuestCategory CategoryOf(const UserQuest& quest);

    // The player has not opened the day yet, or can claim a reward there.
    static bool HasNewActivities(std::int32_t day);
    static void MarkQuestDayAsSeen(std::int32_t day);

    static std::vector<MilestoneData> GetAllMilestones();
    static bool IsClaimable(const MilestoneData& chest);
    static bool IsOpened(const MilestoneData& chest);
    // Shows errors to the player.
    static void ClaimMilestone(std::int32_t chest, const Delegate<bool>& done);

    // Opens the event's screen, and tells the server, because a story quest requires this visit.
    static void VisitTrialEvent(const Completion<>& done);

    // For the code that stores the player's quests.
    static void Hold(const UserQuestPointer& quest);
    static void RefreshStorageData(); // when the player's test groups change the table
    static void Clear();
};

}
