/*
 * Sizes of tournaments, rising from 0 to 2.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TournamentTierType, std::uint8_t, Small = 0, Big = 1, Grand = 2);

}
