#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>

namespace tolvex {

ENUMERATION(DisciplinesCollectionPopupRightSectionType, std::int32_t, Upgrade = 0, Reroll = 1, Recycle = 2,
            RerollKeep = 3, BoostStat = 4);

// An action of the player with one of their cards, or with a card of a gladiator.
struct DisciplineWork {
    std::int64_t cardId = 0;
    DisciplinesCollectionPopupRightSectionType section{};
    bool isGladiator = false;
};

}
