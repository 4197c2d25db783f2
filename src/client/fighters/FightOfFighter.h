#pragma once

#include "shared/messages/Fights.h"

namespace tolvex {

// A fight as one of its fighters sees it.
struct FightOfFighter {
    Record<FightHistoryDTO> fight;
    std::int64_t fighterId = 0;
    bool isNew = false;       // since the player last looked
    bool isOneOfMany = false; // in a list of fights of several fighters
};

}
