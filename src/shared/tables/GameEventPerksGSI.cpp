/*
 * Describes the perk rows and gives out a perk's value while an event runs.
 */
#include "shared/tables/GameEventPerksGSI.h"

#include "shared/tables/GameEventGSI.h"

namespace tolvex {

DESCRIBE(GameEventPerksGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, EventId);
    MEMBER(2, EventPartition);
    MEMBER(3, Value);
    MEMBER(4, IsPercentageValue);
    MEMBER(5, IsMultilplayedValue);
}
GRID(GameEventPerksGSI);

std::optional<float> GameEventPerksGSI::GetValueDuring(GameEventType type, std::int32_t perk) const {
    // Goes by the type alone and doesn't compare the row's EventId, so the caller must pass the
    // type that fits the perk.
    if (!GetGrid<GameEventGSI>()->IsOngoing(type)) return std::nullopt;
    const auto row = Get(perk);
    return row ? std::optional(row->Value) : std::nullopt;
}

}
