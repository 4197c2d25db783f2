#include "shared/tables/GameEventPerksGSI.h"

#include "shared/tables/GameEventGSI.h"

namespace tolvex {

DESCRIBE(GameEventPerksGRSI) {
    d.Member(0, "LocKey", &GameEventPerksGRSI::LocKey)
        .Member(1, "EventId", &GameEventPerksGRSI::EventId)
        .Member(2, "EventPartition", &GameEventPerksGRSI::EventPartition)
        .Member(3, "Value", &GameEventPerksGRSI::Value)
        .Member(4, "IsPercentageValue", &GameEventPerksGRSI::IsPercentageValue)
        .Member(5, "IsMultilplayedValue", &GameEventPerksGRSI::IsMultilplayedValue);
}
GRID(GameEventPerksGSI);

std::optional<float> GameEventPerksGSI::GetValueDuring(GameEventType type, std::int32_t perk) const {
    if (!GetGrid<GameEventGSI>()->IsOngoing(type)) return std::nullopt;
    const auto row = Get(perk);
    return row ? std::optional(row->Value) : std::nullopt;
}

}
