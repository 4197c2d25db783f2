/*
 * Sorts gym items into groups, from which GetItemClip picks sounds.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AudioItemGroup, std::int32_t, STRENGTH = 0, CARDIO = 1, MARTIAL = 2);

}
