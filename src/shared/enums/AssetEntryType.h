/*
 * Numbers the kinds of asset entries: three for tattoos, then hair, clothing and two animations.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AssetEntryType, std::int32_t, Tattoo1 = 0, Tattoo2 = 1, Tattoo3 = 2, Beard = 3, Hair = 4, Shirt = 5,
            Pants = 6, Gloves = 7, Shoes = 8, WinAnimation = 9, EnterAnimation = 10);

}
