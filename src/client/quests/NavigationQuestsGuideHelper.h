#pragma once

#include "client/player/UserQuest.h"

namespace tolvex {

// Leads the player to where a quest is done.
class NavigationQuestsGuideHelper {
public:
    // False when a feature for it is shut, and for what comes by itself.
    static bool KnowsWay(const UserQuest& quest);
    // There he finds whom or what it is about, and then his way back to his chapter when that has sent him.
    static void Go(const UserQuest& quest);
};

}
