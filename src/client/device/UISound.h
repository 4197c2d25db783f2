#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Short sounds of the user interface.
ENUMERATION(UISound, std::int32_t, Alert = 0, Commit = 1, ClaimReward = 2, Completing = 3, FighterRecruited = 4,
            FightReady = 5, General = 6, Gold = 7, ItemPurchased = 8, None = 9, Notification = 10, Popularity = 11,
            QuestCollected = 12, QuestShown = 13, SceneChange = 14, Swipe = 15, Talent = 16, Training = 17,
            BreakdownStatisticsElementDrop = 18, RoundBell = 19, ResultRewardDrop = 20);

}
