#include "shared/tables/DisciplineEffectGSI.h"

#include <algorithm>
#include <optional>

namespace tolvex {

DESCRIBE(DisciplineEffectGRSI) {
    d.Member(0, "LocKey", &DisciplineEffectGRSI::LocKey)
        .Member(1, "DisciplineId", &DisciplineEffectGRSI::DisciplineId)
        .Member(2, "DisciplineLevel", &DisciplineEffectGRSI::DisciplineLevel)
        .Member(3, "Trigger", &DisciplineEffectGRSI::Trigger)
        .Member(4, "Effect", &DisciplineEffectGRSI::Effect)
        .Member(5, "EffectCalculation", &DisciplineEffectGRSI::EffectCalculation)
        .Member(6, "EffectType", &DisciplineEffectGRSI::EffectType)
        .Member(7, "EffectValue", &DisciplineEffectGRSI::EffectValue)
        .Member(8, "Duration", &DisciplineEffectGRSI::Duration)
        .Member(9, "Stacks", &DisciplineEffectGRSI::Stacks)
        .Member(10, "ReferencedFlag", &DisciplineEffectGRSI::ReferencedFlag);
}
GRID(DisciplineEffectGSI);

std::int32_t DisciplineEffectGSI::FirstLevelOf(std::int32_t discipline) const {
    std::optional<std::int32_t> first;
    for (const auto& [key, row] : Values())
        if (row->DisciplineId == discipline)
            first = std::min(first.value_or(row->DisciplineLevel), row->DisciplineLevel);
    return first.value_or(1);
}

}
