/*
 * Registers the columns of talent effects: the talent, the trigger and the effect with its
 * strength, duration and stacks.
 */
#include "shared/tables/TalentV2EffectGSI.h"

namespace tolvex {

DESCRIBE(TalentV2EffectGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, TalentId);
    MEMBER(2, Trigger);
    MEMBER(3, Effect);
    MEMBER(4, EffectCalculation);
    MEMBER(5, EffectType);
    MEMBER(6, EffectValue);
    MEMBER(7, Duration);
    MEMBER(8, Stacks);
    MEMBER(9, ReferencedFlag);
}
GRID(TalentV2EffectGSI);

}
