/*
 * Describes the rows of card stats and picks the ends of a stat's range by rarity, Min and Max
 * reading from the same pair of members.
 */
#include "shared/tables/DisciplineStatGSI.h"

namespace tolvex {

DESCRIBE(DisciplineStatGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, CommonMin);
    MEMBER(2, CommonMax);
    MEMBER(3, EpicMin);
    MEMBER(4, EpicMax);
    MEMBER(5, LegendaryMin);
    MEMBER(6, LegendaryMax);
    MEMBER(7, Trigger);
    MEMBER(8, Effect);
    MEMBER(9, EffectCalculation);
    MEMBER(10, EffectType);
    MEMBER(11, Duration);
    MEMBER(12, Stacks);
    MEMBER(13, ReferencedFlag);
}
GRID(DisciplineStatGSI);

double DisciplineStatGRSI::Min(DisciplineRarity rarity) const {
    using enum DisciplineRarity;
    // A rarity other than these three gives 0 here and in Max, so its range is 0 to 0.
    return rarity == Common ? CommonMin : rarity == Epic ? EpicMin : rarity == Legendary ? LegendaryMin : 0;
}

double DisciplineStatGRSI::Max(DisciplineRarity rarity) const {
    using enum DisciplineRarity;
    return rarity == Common ? CommonMax : rarity == Epic ? EpicMax : rarity == Legendary ? LegendaryMax : 0;
}

}
