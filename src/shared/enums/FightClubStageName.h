/*
 * Numbers the fight club stages from 1, so zero names no stage.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightClubStageName, std::int32_t, Initiation = 1, Exclusion = 2, Ascension = 3);

}
