/*
 * Follows a tournament from recruitment to its finish; Invalid stands outside this sequence.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TournamentState, std::uint8_t, Recruitment = 0, Standby = 1, Ongoing = 2, Finished = 3, Invalid = 4);

}
