#pragma once

#include "base/core/DateTime.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// The card store changes its offers at fixed intervals, at the same time for all players.
class DisciplineHelper {
public:
    static DateTime GetCurrentStoreInstance(std::int32_t durationInMinutes);
    static DateTime GetCurrentStoreInstanceEnd(std::int32_t durationInMinutes);
    static TimeSpan GetCurrentStoreInstanceUntilEnd(std::int32_t durationInMinutes);

    // The chances of each rarity for a common scroll, as fractions: includes the manager's perk and a running event.
    struct DrawChances {
        float Common = 1;
        float Epic = 0;
        float Legendary = 0;
    };
    static DrawChances GetDrawChances(const PerkLevels& perks);

    // The upgrade cost of a card so far, minus its recycling reward. Throws when the reward doesn't include the
    // currency of the upgrades.
    static ItemIdCount GetfullDisciplinePointsBonus(std::int32_t rarity, std::int32_t level);
};

}
