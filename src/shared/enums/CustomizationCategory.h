/*
 * Numbers the things that can be customized from 1, so zero matches no category.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(CustomizationCategory, std::uint8_t, Country = 1, City = 2, Hair = 3, Beard = 4, Name = 5);

}
