/*
 * A player's standing in a team; the numbers don't follow rank, and None is 1000, not 0.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TeamMembershipLevel, std::int32_t, Member = 1, Leader = 2, Pending = 3, Veteran = 4, None = 1000);

}
