/*
 * Lists the columns of a card's fight effects and finds the lowest level at which a discipline has
 * one.
 */
#include "shared/tables/DisciplineEffectGSI.h"

#include <algorithm>
#include <optional>

namespace tolvex {

DESCRIBE(DisciplineEffectGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, DisciplineId);
    MEMBER(2, DisciplineLevel);
    MEMBER(3, Trigger);
    MEMBER(4, Effect);
    MEMBER(5, EffectCalculation);
    MEMBER(6, EffectType);
    MEMBER(7, EffectValue);
    MEMBER(8, Duration);
    MEMBER(9, Stacks);
    MEMBER(10, ReferencedFlag);
}
GRID(DisciplineEffectGSI);

std::int32_t DisciplineEffectGSI::FirstLevelOf(std::int32_t discipline) const {
    // Starts empty instead of at 0, which would win every comparison with a positive level. The
    // first matching row is compared with itself, so levels 4 and 2 give 4, then 2.
    std::optional<std::int32_t> first;
    for (const auto& [key, row] : Values())
        if (row->DisciplineId == discipline)
            first = std::min(first.value_or(row->DisciplineLevel), row->DisciplineLevel);
    return first.value_or(1);
}

}
