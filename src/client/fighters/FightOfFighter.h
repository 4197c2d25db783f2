#pragma once

#include "shared/messages/Fights.h"

namespace tolvex {

// A fight from one fighter's point of view.
struct FightOfFighter {
    Record<FightHistoryDTO> fight;
    std::int64_t fighterId = 0;
    bool isNew = false;       // since the player last checked
    bool isOneOfMany = false; // in a list with fights of several fighters
};

}
