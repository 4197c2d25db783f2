#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The group that determines a fighter's skin, face and hair.
ENUMERATION(SkinTypes, std::int32_t, American = 1, Asian = 2, Black = 3, White = 4, BlackAfrican = 5, Brazilian = 6,
            Japanese = 7, Croatian = 8, Nigerian = 9);

}
