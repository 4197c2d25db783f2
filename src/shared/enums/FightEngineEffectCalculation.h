/*
 * Selects how a fight engine effect is calculated; a zeroed value means None.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightEngineEffectCalculation, std::int32_t, None = 0, Proportional = 1, OverTime = 2, TimeSinceDamage = 3,
            MultiplyFlag = 4, TimeInSituation = 5);

}
