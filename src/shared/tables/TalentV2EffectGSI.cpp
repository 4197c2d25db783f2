#include "shared/tables/TalentV2EffectGSI.h"

namespace tolvex {

DESCRIBE(TalentV2EffectGRSI) {
    d.Member(0, "LocKey", &TalentV2EffectGRSI::LocKey)
        .Member(1, "TalentId", &TalentV2EffectGRSI::TalentId)
        .Member(2, "Trigger", &TalentV2EffectGRSI::Trigger)
        .Member(3, "Effect", &TalentV2EffectGRSI::Effect)
        .Member(4, "EffectCalculation", &TalentV2EffectGRSI::EffectCalculation)
        .Member(5, "EffectType", &TalentV2EffectGRSI::EffectType)
        .Member(6, "EffectValue", &TalentV2EffectGRSI::EffectValue)
        .Member(7, "Duration", &TalentV2EffectGRSI::Duration)
        .Member(8, "Stacks", &TalentV2EffectGRSI::Stacks)
        .Member(9, "ReferencedFlag", &TalentV2EffectGRSI::ReferencedFlag);
}
GRID(TalentV2EffectGSI);

}
