#include "shared/tables/DisciplineStatGSI.h"

namespace tolvex {

DESCRIBE(DisciplineStatGRSI) {
    d.Member(0, "LocKey", &DisciplineStatGRSI::LocKey)
        .Member(1, "CommonMin", &DisciplineStatGRSI::CommonMin)
        .Member(2, "CommonMax", &DisciplineStatGRSI::CommonMax)
        .Member(3, "EpicMin", &DisciplineStatGRSI::EpicMin)
        .Member(4, "EpicMax", &DisciplineStatGRSI::EpicMax)
        .Member(5, "LegendaryMin", &DisciplineStatGRSI::LegendaryMin)
        .Member(6, "LegendaryMax", &DisciplineStatGRSI::LegendaryMax)
        .Member(7, "Trigger", &DisciplineStatGRSI::Trigger)
        .Member(8, "Effect", &DisciplineStatGRSI::Effect)
        .Member(9, "EffectCalculation", &DisciplineStatGRSI::EffectCalculation)
        .Member(10, "EffectType", &DisciplineStatGRSI::EffectType)
        .Member(11, "Duration", &DisciplineStatGRSI::Duration)
        .Member(12, "Stacks", &DisciplineStatGRSI::Stacks)
        .Member(13, "ReferencedFlag", &DisciplineStatGRSI::ReferencedFlag);
}
GRID(DisciplineStatGSI);

double DisciplineStatGRSI::Min(DisciplineRarity rarity) const {
    using enum DisciplineRarity;
    return rarity == Common ? CommonMin : rarity == Epic ? EpicMin : rarity == Legendary ? LegendaryMin : 0;
}

double DisciplineStatGRSI::Max(DisciplineRarity rarity) const {
    using enum DisciplineRarity;
    return rarity == Common ? CommonMax : rarity == Epic ? EpicMax : rarity == Legendary ? LegendaryMax : 0;
}

}
