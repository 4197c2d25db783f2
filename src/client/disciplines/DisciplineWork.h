#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>

namespace tolvex {

ENUMERATION(DisciplinesCollectionPopupRightSectionType, std::int32_t, Upgrade = 0, Reroll = 1, Recycle = 2,
            RerollKeep = 3, BoostStat = 4);

// What the player wants to do with a card of their own or of a gladiator.
struct DisciplineWork {
    std::int64_t cardId = 0;
    DisciplinesCollectionPopupRightSectionType section{};
    bool isGladiator = false;
};

}
