/*
 * The claim states of a bonus fighter; a zeroed value reads as Unclaimable.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(BonusFighterClaimState, std::uint8_t, Unclaimable = 0, Claimable = 1, Claimed = 2);

}
