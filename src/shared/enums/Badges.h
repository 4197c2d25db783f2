/*
 * Numbers badges from 1, so zero matches no badge.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(Badges, std::int32_t, TvtChampion = 1);

}
