#pragma once

#include "base/core/DateTime.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// The discipline cards' store opens anew after equal spans, for everybody at the same moments.
class DisciplineHelper {
public:
    static DateTime GetCurrentStoreInstance(std::int32_t durationInMinutes);
    static DateTime GetCurrentStoreInstanceEnd(std::int32_t durationInMinutes);
    static TimeSpan GetCurrentStoreInstanceUntilEnd(std::int32_t durationInMinutes);

    // What a card that is drawn with a common scroll will be, as parts of 1: with what the manager's perk and a running
    // event add.
    struct DrawChances {
        float Common = 1;
        float Epic = 0;
        float Legendary = 0;
    };
    static DrawChances GetDrawChances(const PerkLevels& perks);

    // What upgrading a card so far has cost more than recycling it returns. Throws when recycling does not return a
    // currency that upgrading takes.
    static ItemIdCount GetfullDisciplinePointsBonus(std::int32_t rarity, std::int32_t level);
};

}
