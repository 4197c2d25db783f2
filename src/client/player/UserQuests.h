#pragma once

#include "client/player/UserQuest.h"

#include <functional>
#include <map>
#include <vector>

namespace tolvex {

// The player's quests, by their type and id.
class UserQuests {
public:
    using Quests = std::vector<UserQuestPointer>;

    // A quest that is there already takes over the new state, and stays the same object.
    void AddNewQuest(const UserQuestPointer& quest);
    void ClearAllQuests();

    // Those that the player may see, in the order in which they came.
    Quests GetQuests(QuestType questType) const;
    // What waits for its reward first, then what is closest to its end, then what is over.
    Quests GetQuestsWithSorting(QuestType questType) const;
    // Null when there is none. Special quests are not found.
    UserQuestPointer GetUserQuest(std::int16_t questStorageID) const;
    const Quests& SpecialQuests() const { return specialQuests; }

    // After the rows of the static data were replaced.
    void RefreshStorageData(const std::function<RowPointer<IDayQuest>(std::int16_t)>& resolveStorageData);

private:
    std::map<QuestType, Quests> userQuestsTypeMapped;
    std::map<std::int16_t, UserQuestPointer> userQuestsIDMapped;
    Quests specialQuests; // of the table of quest items
};

}
