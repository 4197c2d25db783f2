#pragma once

#include "client/player/UserQuest.h"

#include <functional>
#include <map>
#include <vector>

namespace tolvex {

// The player's quests by type and id.
class UserQuests {
public:
    using Quests = std::vector<UserQuestPointer>;

    // An existing quest gets the new state and stays the same object.
    void AddNewQuest(const UserQuestPointer& quest);
    void ClearAllQuests();

    // The quests that the player may see, in order of arrival.
    Quests GetQuests(QuestType questType) const;
    // First the quests with a reward to collect, then those closest to their end, then the finished ones.
    Quests GetQuestsWithSorting(QuestType questType) const;
    // Null when there is none. Special quests are not found.
    UserQuestPointer GetUserQuest(std::int16_t questStorageID) const;
    const Quests& SpecialQuests() const { return specialQuests; }

    // Call this after the rows of the static data were replaced.
    void RefreshStorageData(const std::function<RowPointer<IDayQuest>(std::int16_t)>& resolveStorageData);

private:
    std::map<QuestType, Quests> userQuestsTypeMapped;
    std::map<std::int16_t, UserQuestPointer> userQuestsIDMapped;
    Quests specialQuests; // from the table of quest items
};

}
