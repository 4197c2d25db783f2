#pragma once

#include "client/player/UserQuest.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// Leads the player to where a quest is done.
class NavigationQuestsGuideHelper {
public:
    // The feature without which nobody can do such a thing.
    static Unlocks FeatureFor(QuestAction action);
    // False when that is shut, and for what comes by itself.
    static bool KnowsWay(const UserQuest& quest);
    // There he finds whom or what it is about, and then his way back to the chapter.
    static void Go(const UserQuest& quest);
};

}
