#pragma once

#include "client/player/UserQuest.h"

namespace tolvex {

// Takes the player to the place where a quest can be done.
class NavigationQuestsGuideHelper {
public:
    // False if the required feature is locked, and for quests that complete automatically.
    static bool KnowsWay(const UserQuest& quest);
    // Why the quest can't be done now, such as no fighter with an empty slot; empty if it can.
    static std::string ReasonToWait(const UserQuest& quest);
    // Opens the right screen with the right fighter or item, and later returns to the chapter page for story quests.
    static void SetupQuestGuide(const UserQuest& quest);
};

}
